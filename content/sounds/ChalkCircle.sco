; Chalk runs once round on the stones, and somebody stamps.
; family effect

;            start  length  dB   hertz  ring   hard  glide
i "air"      0      0.2     -11  2200   0.03   0.9   3600
i "crumple"  0      0.22    -18  3200   0.01   60
i "skin"     0.06   0.3     -6   98     0.2    0.5
i "wood"     0.06   0.12    -13  294    0.07   0.8
