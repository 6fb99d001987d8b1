; A slip of paper is pushed across.
; family interface

;         start  length  dB   hertz  ring  hard  glide
i "air"   0      0.13    -10  2400   0.05  0.3   4600
i "tick"  0.1    0.03    -18  3200   0.02  0.4
