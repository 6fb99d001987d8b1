; A whisper, spat out.
; family effect

;         start  length  dB   hertz  ring  hard  glide
i "air"   0      0.12    -16  5200   0.09  0.6
i "tick"  0.11   0.045   -9   1500   0.03  0.3
i "drop"  0.115  0.12    -8   380    0.08  1
i "air"   0.115  0.16    -12  2600   0.01  0.5   1100
