; Coins are counted on to the counter.
; family effect

;          start  length  dB   hertz  ring  hard
i "wood"   0      0.09    -12  300    0.06  0.4
i "metal"  0      0.21    -10  2960   0.14  0.6
i "metal"  0.085  0.21    -11  2637   0.14  0.6
i "metal"  0.16   0.45    -10  2217   0.3   0.6
