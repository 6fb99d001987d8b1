; A snigger through wooden teeth.
; family effect

;           start        length  dB         hertz         ring   hard  glide
{ 5 N
i "throat"  [$N.*0.095]  0.085   [-8-$N.]   [587-$N.*38]  0.015  0.9   [520-$N.*38]
i "wood"    [$N.*0.095]  0.03    [-19-$N.]  1250          0.02   0.7
}
