; It snaps open and whirls off.
; family pickup

;         start  length  dB   hertz  ring  hard  glide
i "tick"  0      0.05    -9   1800   0.03  0.3
i "air"   0.01   0.4     -9   500    0.05  0.4   1500
i "air"   0.14   0.12    -13  900    0.05  0.5   600
i "air"   0.27   0.12    -16  900    0.05  0.5   600
