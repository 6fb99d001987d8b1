; A heavy lens on its rails, and the bell of the buoy outside.
; family effect

;          start  length  dB   hertz  ring  hard  glide
i "creak"  0      0.35    -20  40     0.1   0.4   70
i "bell"   0.05   1.4     -9   392    1.1   0.4
i "air"    0      1.6     -16  400    0.6   0.5   900
