#include "devgui/script/ZCEditScript.h"

#include <Qsci/qsciscintilla.h>

int ZCEditScript::m_nDefaultZoom = 0;
int ZCEditScript::m_nDefaultEolMode = QsciScintilla::EolUnix;
int ZCEditScript::m_nDefaultFoldStyle = QsciScintilla::BoxedTreeFoldStyle;
bool ZCEditScript::m_bDefaultAutoIndent = true;

#include "moc_ZCEditScript.cpp"
