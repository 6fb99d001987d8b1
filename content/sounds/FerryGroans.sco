; Iron plates bend, and a chain runs out.
; family special
;            start  length  dB   hertz  ring   hard  glide
i "creak"    0      0.95    -8   22     0.4    0.1   52
i "throat"   0      0.95    -10  73     0.4    0.5   98
i "metal"    0      0.6     -13  110    0.5    0.5
i "chain"    0.2    0.6     -19  700    0.07   26
