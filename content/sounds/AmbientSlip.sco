; Chains in the wind, and a far hammer.
; family place
; loop 8

;          start           length  dB   hertz  ring  hard  glide  place
i "wind"   0               10      -36  170    2     0.5   0      -0.6
i "wind"   0               10      -39  430    2     0.6   0      0.6
i "chain"  0.6             1.3     -28  1250   0.14  8     0      -0.6
i "chain"  4.7             1.7     -29  950    0.16  7     0      0.2
{ 3 N
i "metal"  [2.4+$N.*0.62]  0.75    -25  392    0.5   0.25  0      0.75
}
{ 2 N
i "metal"  [6.5+$N.*0.62]  0.75    -27  392    0.5   0.25  0      0.75
}
i "creak"  3.7             1.1     -29  19     0.6   0.05  30     -0.3
