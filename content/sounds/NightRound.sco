; Three paper lanterns unfold one after another, and swing out.
; family special

;            start             length  dB             hertz          ring  hard  glide
i "air"      0                 0.32    -17            500            0.25  0.4   1100
{ 3 N
i "crumple"  [0.28+$N.*0.07]   0.09    -13            [2300+$N.*300]  0.03  90
i "glass"    [0.3+$N.*0.07]    0.6     [-13+$N.*1]    [880+$N.*220]  0.45  0.45
}
i "air"      0.34              0.8     -11            420            0.2   0.35  1500
