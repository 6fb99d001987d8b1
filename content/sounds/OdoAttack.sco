; The hook swings, and its ring clinks.
; family blow

;          start  length  dB   hertz  ring  hard  glide
i "air"    0      0.17    -7   420    0.07  0.62  1500
i "metal"  0.07   0.195   -18  1245   0.13  0.6
i "rope"   0      0.15    -19  147    0.1   0.5   196
