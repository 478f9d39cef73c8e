/*
 * Tests, stores, splits and joins references of the form box@path. SetID and both forms of
 * Componer end in the same check, so a refused text leaves the old reference in place. Partir goes
 * the other way and cuts at the first "@".
 */
#include "core/values/ZCIdentificadorRef.h"

#include "core/values/ZCIdentificadorPrimario.h"

#include <QDataStream>

#include <algorithm>

namespace {

/// Appends the elements of a dotted path; what follows a final dot is no element.
void AppendPartes(const QString& camino, QStringList& partes)
{
    // Splitting an empty path still gives one empty element, so last() has something to look at
    // and that element is dropped again. "A.B." gives A and B; "A..B" keeps its empty middle.
    partes += camino.split(QLatin1Char('.'));
    if (partes.last().isEmpty())
        partes.removeLast();
}

} // namespace

bool ZCIdentificadorRef::IsOK(const char* texto) { return IsOK(QByteArray(texto).simplified()); }

bool ZCIdentificadorRef::IsOK(const QByteArray& texto)
{
    return std::all_of(texto.begin() + texto.indexOf('@') + 1, texto.end(),
                       [](char c) { return c == '.' || ZCIdentificadorPrimario::IsCharValido(c); });
}

bool ZCIdentificadorRef::SetID(const QByteArray& texto)
{
    const QByteArray id = texto.simplified();
    if (!IsOK(id))
        return false;
    m_id = id;
    return true;
}

void ZCIdentificadorRef::Partir(QString& caja, ZCIdentificadorPrimario& id) const
{
    const int arroba = m_id.indexOf('@');
    // Without an "@" arroba is -1: the box comes out empty, and mid(0) below takes the whole text
    // as identifier.
    caja = QString::fromLatin1(m_id.left(qMax(arroba, 0)).constData());
    id.SetID(m_id.mid(arroba + 1));
}

void ZCIdentificadorRef::Partir(QString& caja, QStringList& partes) const
{
    const int arroba = m_id.indexOf('@');
    caja = QString::fromLatin1(m_id.left(qMax(arroba, 0)).constData());
    AppendPartes(QString::fromLatin1(m_id.mid(arroba + 1)), partes);
}

bool ZCIdentificadorRef::Componer(const QString& caja, const ZCIdentificadorPrimario& id)
{
    return SetID(caja.toLatin1() + '@' + id.GetID());
}

bool ZCIdentificadorRef::Componer(const QString& caja, const QStringList& partes)
{
    return SetID(caja + QLatin1Char('@') + partes.join(QLatin1Char('.')));
}

void ZCIdentificadorRef::LoadBinary(QDataStream& s) { s >> m_id; }
void ZCIdentificadorRef::SaveBinary(QDataStream& s) const { s << m_id; }

QDataStream& operator<<(QDataStream& s, const ZCIdentificadorRef& ref)
{
    ref.SaveBinary(s);
    return s;
}

QDataStream& operator>>(QDataStream& s, ZCIdentificadorRef& ref)
{
    ref.LoadBinary(s);
    return s;
}

void PartirIDCampo(const QString& camino, QStringList& partes)
{
    // AppendPartes only adds, so the elements of an earlier path have to go first.
    partes.clear();
    AppendPartes(camino, partes);
}

void ComponerIDCampo(const QStringList& partes, QString& camino) { camino = partes.join(QLatin1Char('.')); }
