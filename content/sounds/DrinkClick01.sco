; A coin on the bar, which spins down.
; family pickup

;          start                          length  dB             hertz  ring  hard
i "wood"   0                              0.09    -12            340    0.06  0.5
i "metal"  0                              0.525   -9             3140   0.35  0.6
{ 8 N
i "metal"  [0.11+$N.*(0.075-$N.*0.0045)]  0.135   [-15-$N.*1.3]  3140   0.09  0.6
}
