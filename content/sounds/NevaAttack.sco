; The lantern spits.
; family blow
; takes 3

;            start  length  dB   hertz              ring   hard  glide
i "tick"     0      0.038   -11  [2266+$TAKE.*134]  0.025  0.3
i "skin"     0      0.105   -12  [179+$TAKE.*11]    0.07   0.2   [312+$TAKE.*18]
i "air"      0      0.2     -8   [1605+$TAKE.*95]   0.012  0.35  [453+$TAKE.*27]
i "crumple"  0.03   0.12    -20  [3965+$TAKE.*235]  0.008  60
