; Old oak takes a weight that isn't there.
; family effect
;            start  length  dB   hertz  ring   hard  glide
i "creak"    0      0.6     -8   26     0.15   0.25  58
i "creak"    0.55   0.5     -9   70     0.2    0.5   34
i "wood"     0      0.14    -14  147    0.1    0.5
