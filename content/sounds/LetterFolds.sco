; Stiff paper is folded twice, and a spring is wound.
; family special
;            start  length  dB   hertz  ring   hard  glide
i "tick"     0      0.1     -10  1500   0.07   0.3
i "crumple"  0      0.2     -12  2400   0.04   70
i "tick"     0.22   0.1     -10  1100   0.07   0.3
i "creak"    0.25   0.45    -10  30     0.35   0.6   80
i "air"      0.68   0.45    -12  600    0.1    0.5   1700
