; A music box runs down.
; family climax

;            start                        length  dB   hertz  ring  hard  glide
i "glass"    0                            0.9     -9   1760   0.6   0.3
i "glass"    0.16                         0.9     -9   1397   0.6   0.3
i "glass"    0.35                         0.9     -9   1175   0.6   0.3
i "glass"    0.59                         0.9     -10  1307   0.6   0.3
i "glass"    0.9                          1.05    -10  1088   0.7   0.3
i "glass"    1.35                         1.05    -10  1130   0.7   0.2   1100
i "marimba"  0                            1.2     -14  294    0.8   0.2
i "marimba"  0.59                         1.2     -14  218    0.8   0.2
i "marimba"  1.35                         1.05    -13  142    0.7   0.2
{ 6 N
i "wood"     [0.08+$N.*(0.14+$N.*0.045)]  0.03    -26  1300   0.02  0.6
}
