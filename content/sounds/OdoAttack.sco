; The hook swings, and its ring clinks.
; family blow
; takes 3

;          start  length  dB   hertz             ring  hard  glide
i "air"    0      0.17    -7   [396+$TAKE.*24]   0.07  0.62  [1416+$TAKE.*84]
i "metal"  0.07   0.195   -18  [1175+$TAKE.*70]  0.13  0.6
i "rope"   0      0.15    -19  [139+$TAKE.*8]    0.1   0.5   [185+$TAKE.*11]
