; A seal snaps, and paper tears from top to bottom.
; family special
;            start  length  dB   hertz  ring   hard  glide
i "wood"     0      0.1     -10  620    0.05   0.9
i "crumple"  0.02   0.55    -8   1500   0.03   190   3800
i "throat"   0.05   0.75    -9   147    0.1    0.8   98
i "skin"     0      0.5     -10  73     0.3    0.5
