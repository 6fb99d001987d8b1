; Let down from the flies, and set on the boards.
; family special

;          start        length  dB             hertz            ring  hard  glide
i "air"    0            0.55    -12            4500             0.1   0.7   400
{ 6 N
i "glass"  [$N.*0.075]  0.45    [-16+$N.*0.6]  [1760/1.26^$N.]  0.3   0.3
}
i "skin"   0.48         0.3     -7             98               0.2   0.4
i "wood"   0.48         0.15    -11            247              0.1   0.4
