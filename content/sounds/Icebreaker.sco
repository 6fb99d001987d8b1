; A short blast of the horn. The ice cracks before him, and once more on the way back.
; family special

;            start            length  dB          hertz            ring  hard  glide
i "reed"     0                0.42    -15         117              0.04  0.4
i "reed"     0                0.42    -17         175              0.05  0.4
{ 2 N
i "skin"     [0.1+$N.*0.5]    0.35    -6          [78-$N.*8]       0.25  0.7
i "clatter"  [0.12+$N.*0.5]   0.34    -11         [1500-$N.*250]   0.04  55    700
i "glass"    [0.11+$N.*0.5]   0.4     -15         [1480-$N.*230]   0.22  0.9
i "air"      [0.1+$N.*0.5]    0.38    -11         380              0.08  0.3   1200
}
