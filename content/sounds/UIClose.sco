; The curtain rings run back, and the cloth settles.
; family interface

;          start  length  dB   hertz  ring   hard  glide
i "chain"  0      0.14    -15  3000   0.045  60    1600
i "air"    0      0.17    -18  2200   0.04   0.2   700
i "wood"   0.15   0.075   -17  260    0.05   0.2
