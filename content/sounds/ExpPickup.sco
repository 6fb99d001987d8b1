; A glass bead. The five takes are A, B, C sharp, E and F sharp, so that a heap rings like a wind chime: the polynomial gives 0, 2, 4, 7
; and 9 semitones.
; family pickup
; takes 5

#define NOTE #2^((2*$TAKE.+$TAKE.*($TAKE.-1)*($TAKE.-2)*(13-3*$TAKE.)/24)/12)#

;          start  length  dB   hertz          ring  hard
i "glass"  0      0.21    -8   [1760*$NOTE.]  0.14  0.25
i "drop"   0      0.06    -17  [880*$NOTE.]   0.04  0.3
