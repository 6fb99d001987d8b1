; A typewriter's key.
; family interface
; takes 3

;          start  length  dB   hertz              ring   hard
i "wood"   0      0.053   -12  [420+$TAKE.*45]    0.035  0.5
i "tick"   0.014  0.038   -9   [2600+$TAKE.*350]  0.025  0.5
i "metal"  0.014  0.068   -17  [1750-$TAKE.*130]  0.045  0.6
