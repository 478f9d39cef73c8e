/*
 * Handles a user's groups, icon and stream form, and the order of users by name. Marks are bits of
 * one number, so several can hold at once, while a group's code stands in the list once if it
 * comes through AddGrupo.
 */
#include "core/protocol/ZCUsuariosEntry.h"

#include "core/formula/TextosFormula.h"
#include "core/values/Flujo.h"

#include <algorithm>

bool ZCUsuariosEntry::AddGrupo(unsigned int codigo)
{
    if (PertenecesAlGrupo(codigo))
        return false;
    m_grupos << codigo;
    return true;
}

void ZCUsuariosEntry::GetMimeSourceIcos(QString& icono) const
{
    // Administrador is tested first: a user with marks 3, both Administrador and Desconfiar, gets
    // "supervisor".
    icono = QStringLiteral(":/Resources/au_") + QLatin1String(TieneMarca(Administrador) ? "supervisor"
                                                              : TieneMarca(Desconfiar)  ? "desconfiar"
                                                                                        : "normal");
}

bool ZCUsuariosEntry::LoadBinary(QDataStream& s)
{
    quint8 formato = 0;
    s >> formato;
    if (formato != 0)
        return false;
    s >> m_codigo >> m_nombre >> m_nombreCompleto >> m_marcas;
    // The groups come last, as SaveBinary writes them; a failed read may leave the entry partly
    // filled.
    LeeLista(s, m_grupos);
    return s.status() == QDataStream::Ok;
}

void ZCUsuariosEntry::SaveBinary(QDataStream& s) const
{
    s << quint8(0) << m_codigo << m_nombre << m_nombreCompleto << m_marcas << m_grupos;
}

bool casepUsuarioNameMenorQue(const ZCUsuariosEntry* a, const ZCUsuariosEntry* b)
{
    return MenorEnOrden(a->m_nombre, b->m_nombre);
}

void sortUsuarios(QList<ZCUsuariosEntry*>& lista) { std::sort(lista.begin(), lista.end(), casepUsuarioNameMenorQue); }
