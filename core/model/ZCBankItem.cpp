/*
 * Keeps files and folders of a bank in a tree linked by parent pointers, and gives each its name,
 * date and share of the saved stream. What concerns the whole bank climbs to the root: only a root
 * folder can lead to a box, so below a root without one no lock is needed. A caller asks
 * AseguraEditable, changes the item and then calls SetModified, which stamps it, marks the box and
 * sends the signals.
 */
#include "core/model/ZCBankItem.h"

#include "core/model/AvisosBanco.h"
#include "core/model/ZCBankDir.h"
#include "core/model/ZCContenedorMapObjetos.h"
#include "core/values/Flujo.h"

ZCBankItem::ZCBankItem(bool carpeta, ZCBankItem* padre)
    : m_carpeta(carpeta), m_padre(padre), m_fechaHora(carpeta ? QDateTime() : QDateTime::currentDateTime())
{
}

ZCBankItem& ZCBankItem::operator=(const ZCBankItem& otro)
{
    // The parent, the folder mark and the flags stay as they were, so an assigned item keeps its
    // place in its own tree.
    ZCObjeto::operator=(otro);
    m_nombre = otro.m_nombre;
    m_fechaHora = otro.m_fechaHora;
    return *this;
}

bool ZCBankItem::operator<(const ZCBankItem& otro) const
{
    return m_carpeta != otro.m_carpeta ? m_carpeta : m_nombre.compare(otro.m_nombre, Qt::CaseInsensitive) < 0;
}

const ZCBankItem* ZCBankItem::Raiz() const
{
    const ZCBankItem* item = this;
    while (item->m_padre)
        item = item->m_padre;
    return item;
}

QString ZCBankItem::GetExtension() const
{
    // "Foto.JPG" gives "jpg" and "a.tar.gz" gives "gz"; a name without a dot, or ending in one,
    // gives an empty extension.
    const int punto = m_nombre.lastIndexOf(QLatin1Char('.'));
    return punto < 0 ? QString() : m_nombre.mid(punto + 1).toLower();
}

QString ZCBankItem::GetFullPath() const
{
    return m_padre ? m_padre->GetFullPath() + QLatin1Char('/') + m_nombre : m_nombre;
}

QString ZCBankItem::GetFullPathSinProyecto() const
{
    if (!m_padre)
        return {};
    // A child of the root is its bare name, which ends the recursion: "caja/a/b.txt" becomes
    // "a/b.txt".
    return m_padre->m_padre ? m_padre->GetFullPathSinProyecto() + QLatin1Char('/') + m_nombre : m_nombre;
}

void ZCBankItem::AseguraEditable() const
{
    const ZCBankItem* raiz = Raiz();
    if (raiz->m_carpeta)
        if (const ZCContenedorMapObjetos* caja = static_cast<const ZCBankDir*>(raiz)->GetCaja())
            caja->AseguraEditable();
}

void ZCBankItem::SetModified()
{
    AseguraEditable();
    m_fechaHora = QDateTime::currentDateTime();
    ZCBankItem* raiz = GetItemRaiz();
    if (raiz->m_carpeta)
        if (const ZCContenedorMapObjetos* caja = static_cast<const ZCBankDir*>(raiz)->GetCaja())
            caja->SetModified();
    raiz->emitSignalModified();
    emit GetAvisosBanco()->modificado(this);
}

bool ZCBankItem::LoadBinary(QDataStream& s)
{
    if (!ZCObjeto::LoadBinary(s))
        return false;
    qint8 formato = 0;
    s >> formato;
    if (formato != 0)
        return false;
    s >> m_nombre;
    m_fechaHora = LeeFechaHora(s);
    s >> m_flags;
    return s.status() == QDataStream::Ok;
}

void ZCBankItem::SaveBinary(QDataStream& s) const
{
    ZCObjeto::SaveBinary(s);
    s << qint8(0) << m_nombre << m_fechaHora << m_flags;
}

bool casepBankItemMenorQue(const ZCBankItem* a, const ZCBankItem* b) { return *a < *b; }
