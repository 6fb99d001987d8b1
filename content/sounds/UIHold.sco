; A ratchet winding up.
; family interface

;         start                     length  dB         hertz         ring   hard
{ 9 N
i "wood"  [$N.*(0.045-$N.*0.0015)]  0.033   [-15+$N.]  [800+$N.*85]  0.022  0.7
}
