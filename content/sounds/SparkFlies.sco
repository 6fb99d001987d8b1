; A spark leaps off a grindstone.
; family pickup
; takes 3

; The takes are A, C sharp and E, so that a chain of them plays a tune.
#define NOTE #2^((4.5*$TAKE.-0.5*$TAKE.*$TAKE.)/12)#

;            start  length  dB   hertz          ring   hard  glide
i "metal"    0      0.07    -13  [1760*$NOTE.]  0.04   0.9
i "air"      0.01   0.14    -12  2400           0.02   0.5   4200
