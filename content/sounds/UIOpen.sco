; Curtain rings run along their rod.
; family interface

;          start  length  dB   hertz  ring  hard  glide
i "chain"  0      0.17    -15  1900   0.05  60    3300
i "air"    0      0.22    -18  900    0.1   0.2   2400
