; One syllable of a laugh.
; family pickup
; takes 3

; The takes are A, C sharp and E, so that a chain of them plays a tune.
#define NOTE #2^((4.5*$TAKE.-0.5*$TAKE.*$TAKE.)/12)#

;            start  length  dB   hertz          ring   hard  glide
i "air"      0      0.04    -20  1500           0.01   0.3
i "throat"   0.012  0.1     -7   [466*$NOTE.]   0.012  1     [415*$NOTE.]
