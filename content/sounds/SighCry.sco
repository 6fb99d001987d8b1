; A long breath out, with a little voice in it.
; family effect

;           start  length  dB   hertz  ring  hard  glide
i "throat"  0      0.7     -9   392    0.12  0.25  247
i "air"     0      0.8     -16  1500   0.15  0.5   650
