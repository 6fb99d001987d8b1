; The hook whirls on its rope, and bites.
; family special

;          start       length  dB           hertz          ring  hard  glide
{ 3 N
i "air"    [$N.*0.17]  0.16    [-12+$N.*2]  [380+$N.*110]  0.08  0.65  [1100+$N.*350]
}
i "rope"   0.52        0.675   -7           98             0.45  0.9   123
i "metal"  0.52        0.6     -9           622            0.4   0.9
i "skin"   0.52        0.33    -8           87             0.22  0.6
