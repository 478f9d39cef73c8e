/*
 * Answers with the project of the box being edited, and with an empty mailbox.
 */
#include "core/script/ZCZintraAppEditObjectForScript.h"

#include "core/model/ZCMapCaja.h"
#include "core/protocol/ZCZatpMail.h"
#include "core/script/ZCInfoProjectForScript.h"

ZCZintraAppEditObjectForScript::ZCZintraAppEditObjectForScript(ZCMapCaja* caja, QObject* padre)
    : ZCZintraApplicationObjectForScript(padre), m_caja(caja)
{
}

QObject* ZCZintraAppEditObjectForScript::mainProjectInfo() { return m_caja->GetProjectInfo(); }

// Defined here because an empty list needs the complete mail type, which the header only declares.
QList<ZCZatpMail> ZCZintraAppEditObjectForScript::GetSinLeer() { return {}; }

#include "moc_ZCZintraAppEditObjectForScript.cpp"
