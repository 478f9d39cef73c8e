/*
 * Creates the ZMdiView of a generic view, which it receives as argument.
 */
#include "clientgui/runner/script/ZCViewMapVisionGenerico.h"

#include "clientgui/runner/script/ZMdiView.h"

void ZCViewMapVisionGenerico::Create_JS_ZMdiView() { m_pMdiView = new ZMdiView(this); }

#include "moc_ZCViewMapVisionGenerico.cpp"
