/*
 * Holds the contents of one file of the bank, either plain or compressed, with `m_comprimido`
 * telling which. Loading keeps the compressed bytes as they came, each read unpacks a copy, and
 * saving packs plain contents in place. `m_mutex` guards the bytes and the flag together, so that
 * they fit each other in any thread. Searches and replacements work on the contents decoded as
 * UTF-8, and a replacement is stored through `CambiaContenido`, which needs the edit lock.
 */
#include "core/model/ZCBankFile.h"

#include "core/model/ZCFoundInFile.h"
#include "core/values/Flujo.h"
#include "core/values/Reemplaza.h"
#include "core/values/Textos.h"
#include "core/values/ZCGestorMensajes.h"

#include <QDataStream>
#include <QSaveFile>

#include <memory>

ZCBankFile::ZCBankFile(ZCBankItem* padre) : ZCBankItem(false, padre) {}

ZCBankFile& ZCBankFile::operator=(const ZCBankFile& otro)
{
    // Also keeps the lock below from taking the same mutex twice. `scoped_lock` takes two
    // different ones without deadlock, even if another thread assigns the other way round.
    if (this == &otro)
        return *this;
    ZCBankItem::operator=(otro);
    const std::scoped_lock cerrojo(m_mutex, otro.m_mutex);
    m_datos = otro.m_datos;
    m_comprimido = otro.m_comprimido;
    m_avisado = false;
    return *this;
}

bool ZCBankFile::Lee(QByteArray& datos) const
{
    bool comprimido = false;
    {
        // The copy shares its bytes, so the lock is held only briefly; unpacking happens outside
        // it.
        const std::lock_guard<std::mutex> cerrojo(m_mutex);
        datos = m_datos;
        comprimido = m_comprimido;
    }
    if (!comprimido || Descomprime(QByteArray(datos), datos))
        return true;
    datos.clear();
    // `exchange` lets only the first failed read report the damage, even among several threads.
    if (!m_avisado.exchange(true))
        SendMensajeError(tr("El contenido del fichero está dañado: %1").arg(GetFullPath()));
    return false;
}

QByteArray ZCBankFile::GetContenido() const
{
    QByteArray datos;
    Lee(datos);
    return datos;
}

void ZCBankFile::SetContenido(const QByteArray& datos)
{
    const std::lock_guard<std::mutex> cerrojo(m_mutex);
    m_datos = datos;
    m_comprimido = false;
}

void ZCBankFile::CambiaContenido(const QByteArray& datos)
{
    // Throws without the lock, before the contents are touched.
    AseguraEditable();
    SetContenido(datos);
    SetModified();
}

bool ZCBankFile::ExportToDisco(const QString& ruta) const
{
    QByteArray datos;
    QSaveFile fichero(ruta);
    // The contents are read first, so damaged ones never get as far as opening the file.
    // `QSaveFile` writes to a temporary file, and a failure before the last step leaves an
    // existing target as it was.
    return Lee(datos) && fichero.open(QIODevice::WriteOnly) && fichero.write(datos) == datos.size() &&
           Reemplaza(fichero);
}

bool ZCBankFile::ContienesElTexto(const QString& texto) const { return GetContenido().contains(texto.toUtf8()); }

bool ZCBankFile::EsImagen() const
{
    const QString extension = GetExtension();
    return extension == QLatin1String("jpg") || extension == QLatin1String("png");
}

bool ZCBankFile::BuscarEnContenido(const QString& texto, QList<int>& posiciones, Qt::CaseSensitivity cs) const
{
    posiciones.clear();
    if (EsImagen())
        return false;
    const QByteArray datos = GetContenido();
    return BuscarEnScriptText(QString::fromUtf8(datos.constData(), datos.size()), texto, posiciones, cs);
}

ZCFoundInFile* ZCBankFile::BuscarEnContenido(const QString& texto, Qt::CaseSensitivity cs) const
{
    if (EsImagen())
        return nullptr;
    const QByteArray datos = GetContenido();
    auto hallado = std::make_unique<ZCFoundInFile>(GetFullPath());
    const bool hay = BuscarEnScriptText(QString::fromUtf8(datos.constData(), datos.size()), texto, cs, hallado.get());
    return hay ? hallado.release() : nullptr;
}

template<class F>
bool ZCBankFile::Reescribe(F reemplaza)
{
    if (EsImagen())
        return false;
    const QByteArray datos = GetContenido();
    // The byte-order mark is set aside, because decoding drops it, and is put back in front of the
    // new text.
    const QByteArray marca = datos.startsWith("\xEF\xBB\xBF") ? datos.left(3) : QByteArray();
    QString texto = QString::fromUtf8(datos.constData(), datos.size());
    // A lone byte E9, for instance, decodes to the replacement character and comes back as three
    // bytes, so the file is left alone.
    if (marca + texto.toUtf8() != datos)
        return false; // no text: it would not survive the way there and back
    if (!reemplaza(texto))
        return false;
    // Reached only after a real replacement, so files without a match are not stamped.
    CambiaContenido(marca + texto.toUtf8());
    return true;
}

bool ZCBankFile::ReemplazarEnContenido(const QString& texto, QList<int>& posiciones, Qt::CaseSensitivity cs,
                                       const QString& nuevo)
{
    posiciones.clear();
    return Reescribe([&](QString& s) { return ReemplazarEnScriptText(s, texto, posiciones, cs, nuevo); });
}

ZCFoundInFile* ZCBankFile::ReemplazarEnContenido(const QString& texto, Qt::CaseSensitivity cs, const QString& nuevo)
{
    auto hallado = std::make_unique<ZCFoundInFile>(GetFullPath());
    const bool hay = Reescribe([&](QString& s) { return ReemplazarEnScriptText(s, texto, cs, nuevo, hallado.get()); });
    return hay ? hallado.release() : nullptr;
}

bool ZCBankFile::LoadBinary(QDataStream& s)
{
    if (!ZCBankItem::LoadBinary(s))
        return false;
    qint8 formato = 0;
    s >> formato;
    if (formato != 0)
        return false;
    QByteArray datos;
    s >> datos;
    const std::lock_guard<std::mutex> cerrojo(m_mutex);
    // The bytes are not unpacked here; damage shows only when `Lee` first needs them.
    m_datos = datos;
    m_comprimido = true;
    m_avisado = false;
    return s.status() == QDataStream::Ok;
}

void ZCBankFile::SaveBinary(QDataStream& s) const
{
    ZCBankItem::SaveBinary(s);
    const std::lock_guard<std::mutex> cerrojo(m_mutex);
    // Packs only once: later saves write the same bytes until `SetContenido` brings plain ones.
    // Contents that cannot be unpacked are written back unchanged.
    if (!m_comprimido) {
        m_datos = qCompress(m_datos);
        m_comprimido = true;
    }
    s << qint8(0) << m_datos;
}
