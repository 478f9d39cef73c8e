#include "core/connectors/ZCMultiFileDirItem.h"

#include "core/values/Flujo.h"

#include <QFileInfo>
#include <QStringList>

#include <memory>

/// Folders within each other that a stream may bring; a path has fewer.
static constexpr int maximaProfundidad = 2000;

/// Not by recursion: a path from outside may have thousands of parts.
ZCMultiFileDirItem::~ZCMultiFileDirItem()
{
    QList<ZCMultiFileDirItem*> quedan;
    quedan.swap(m_items);
    while (!quedan.isEmpty()) {
        const std::unique_ptr<ZCMultiFileDirItem> item(quedan.takeLast());
        quedan += item->m_items;
        item->m_items.clear();
    }
}

void ZCMultiFileDirItem::InitFrom(const QFileInfo& fichero)
{
    m_nombre = fichero.fileName();
    m_estilos = GetEstilosFromFileInfo(fichero);
    m_posicion = 0;
    m_guardado = m_tamano = fichero.size();
    m_fecha = fichero.lastModified();
}

quint16 ZCMultiFileDirItem::GetEstilosFromFileInfo(const QFileInfo& fichero)
{
    return (fichero.isDir() ? esCarpeta : 0) | (fichero.isWritable() ? 0 : esSoloLectura) |
           (fichero.isHidden() ? esOculto : 0);
}

ZCMultiFileDirItem* ZCMultiFileDirItem::NewItem()
{
    m_items.append(new ZCMultiFileDirItem(this));
    return m_items.last();
}

ZCMultiFileDirItem* ZCMultiFileDirItem::NewItemCarpeta(const QString& nombre)
{
    ZCMultiFileDirItem* carpeta = NewItem();
    carpeta->m_nombre = nombre;
    carpeta->m_estilos = esCarpeta;
    if (!m_carpetas.contains(nombre))
        m_carpetas.insert(nombre, carpeta);
    return carpeta;
}

ZCMultiFileDirItem* ZCMultiFileDirItem::NewItemFile(const QString& ruta, quint16 estilos, qint64 posicion,
                                                    qint64 guardado, qint64 tamano, const QDateTime& fecha)
{
    ZCMultiFileDirItem* carpeta = this;
    int desde = 0;
    for (int barra; (barra = ruta.indexOf(QLatin1Char('/'), desde)) >= 0; desde = barra + 1) {
        const QString nombre = ruta.mid(desde, barra - desde);
        ZCMultiFileDirItem* siguiente = carpeta->GetItemCarpeta(nombre);
        carpeta = siguiente ? siguiente : carpeta->NewItemCarpeta(nombre);
    }
    ZCMultiFileDirItem* item = carpeta->NewItem();
    item->m_nombre = ruta.mid(desde);
    item->m_estilos = estilos & ~esCarpeta;
    item->m_posicion = posicion;
    item->m_guardado = guardado;
    item->m_tamano = tamano;
    item->m_fecha = fecha;
    return item;
}

ZCMultiFileDirItem* ZCMultiFileDirItem::GetItemCarpeta(const QString& nombre) const { return m_carpetas.value(nombre); }

ZCMultiFileDirItem* ZCMultiFileDirItem::GetItem(const QString& nombre) const
{
    for (ZCMultiFileDirItem* item : m_items)
        if (item->m_nombre == nombre)
            return item;
    return nullptr;
}

ZCMultiFileDirItem* ZCMultiFileDirItem::GetItemFromPath(const QString& ruta) const
{
    const QStringList partes = ruta.split(QLatin1Char('/'));
    const ZCMultiFileDirItem* carpeta = this;
    for (int i = 0; carpeta && i < partes.size() - 1; ++i)
        carpeta = carpeta->GetItemCarpeta(partes.at(i));
    return carpeta ? carpeta->GetItem(partes.last()) : nullptr;
}

void ZCMultiFileDirItem::DeleteItem(unsigned int posicion)
{
    if (posicion >= unsigned(m_items.size()))
        return;
    const std::unique_ptr<ZCMultiFileDirItem> item(m_items.takeAt(int(posicion)));
    if (m_carpetas.value(item->m_nombre) != item.get())
        return;
    m_carpetas.remove(item->m_nombre);
    for (ZCMultiFileDirItem* otro : qAsConst(m_items))
        if (otro->EsCarpeta() && otro->m_nombre == item->m_nombre) {
            m_carpetas.insert(otro->m_nombre, otro);
            break;
        }
}

void ZCMultiFileDirItem::SaveBinary(QDataStream& s) const
{
    s << m_nombre << m_estilos << m_posicion << m_guardado << m_tamano << qint32(m_items.size());
    for (const ZCMultiFileDirItem* item : m_items)
        item->SaveBinary(s);
}

void ZCMultiFileDirItem::LoadBinary(QDataStream& s)
{
    if (!LeeItem(s, 0))
        s.setStatus(QDataStream::ReadCorruptData);
}

bool ZCMultiFileDirItem::LeeItem(QDataStream& s, int profundidad)
{
    s >> m_nombre >> m_estilos >> m_posicion >> m_guardado >> m_tamano;
    for (qint32 n = LeeCuenta<qint32>(s, 34); n > 0 && s.status() == QDataStream::Ok; --n) {
        ZCMultiFileDirItem* item = NewItem();
        if (profundidad == maximaProfundidad || !item->LeeItem(s, profundidad + 1))
            return false;
        if (item->EsCarpeta() && !m_carpetas.contains(item->m_nombre))
            m_carpetas.insert(item->m_nombre, item);
    }
    return s.status() == QDataStream::Ok;
}
