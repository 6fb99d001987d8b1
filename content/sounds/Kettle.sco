; A kettle just begins to whistle.
; family pickup
; takes 3

; The takes are A, C sharp and E, so that a chain of them plays a tune.
#define NOTE #2^((4.5*$TAKE.-0.5*$TAKE.*$TAKE.)/12)#

;            start  length  dB   hertz          ring   hard  glide
i "air"      0      0.15    -8   [1560*$NOTE.]  0.04   0.98  [1760*$NOTE.]
i "air"      0      0.12    -24  3500           0.02   0.3
