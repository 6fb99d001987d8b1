; Wind in broken glass, and clocks that disagree.
; family place
; loop 8

;           start           length  dB   hertz               ring   hard  glide  place
i "wind"    0               10      -39  300                 2      0.3   0      0
i "wind"    0               10      -43  880                 2      0.99  0      -0.6
i "wind"    0               10      -46  1319                2      0.99  0      0.6
{ 8 N
i "wood"    [0.3+$N.]       0.06    -25  [1050-($N.%2)*190]  0.04   0.5   0      -0.65
}
{ 12 N
i "wood"    [0.12+$N.*2/3]  0.038   -31  [1750-($N.%2)*240]  0.025  0.5   0      0.7
}
i "shards"  1.7             0.9     -31  2900                0.5    5     0      0.3
i "shards"  5.6             0.7     -33  3400                0.5    5     0      -0.3
