; Wooden reels go round.
; family pickup
; loop 1.2

;         start          length  dB               hertz              ring  hard
{ 18 N
i "wood"  [0.02+$N./15]  0.045   [-10-($N.%3)*3]  [690+($N.%3)*130]  0.03  0.6
}
{ 6 N
i "wood"  [0.05+$N./5]   0.135   -15              210                0.09  0.2
}
i "wind"  0              1.5     -30              500                0.3   0.5
