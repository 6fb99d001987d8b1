; Drawn up into the flies.
; family special

;          start        length  dB             hertz           ring  hard  glide
i "air"    0            0.8     -11            400             0.6   0.7   4500
{ 7 N
i "glass"  [$N.*0.085]  0.525   [-13-$N.*0.6]  [440*1.26^$N.]  0.35  0.3
}
