; Cards are shuffled and knocked straight.
; family pickup

;         start                    length  dB               hertz           ring   hard
{ 14 N
i "tick"  [$N.*(0.03-$N.*0.0006)]  0.038   [-12-($N.%2)*3]  [1900+$N.*110]  0.025  0.35
}
i "air"   0                        0.32    -22              2200            0.2    0.2
i "wood"  0.38                     0.06    -12              380             0.04   0.4
