#pragma once

#include "core/model/ZCBankItem.h"

#include <QByteArray>
#include <QList>

#include <atomic>
#include <mutex>

class ZCFoundInFile;

/// A file of the bank. Its contents are kept compressed, as they were read, until somebody changes them: so a save
/// compresses changed files only, and bytes that nobody can decompress are written back as they came.
class ZCBankFile : public ZCBankItem
{
    Q_OBJECT
public:
    explicit ZCBankFile(ZCBankItem* padre);
    using ZCObjeto::operator=;
    ZCBankFile& operator=(const ZCBankFile&);

    /// Empty, after a message, when they cannot be decompressed. Any thread may ask; the bytes are unpacked each time.
    QByteArray GetContenido() const;
    /// Stores without stamping.
    void SetContenido(const QByteArray&);
    void CambiaContenido(const QByteArray&);

    bool ExportToDisco(const QString& ruta) const;
    bool ContienesElTexto(const QString&) const;
    // Pictures (jpg, png) are never searched, and only text is rewritten. Positions count characters; those of a
    // replacement stand in the new text.
    bool BuscarEnContenido(const QString& texto, QList<int>& posiciones, Qt::CaseSensitivity) const;
    /// The caller owns the result, null without a hit.
    ZCFoundInFile* BuscarEnContenido(const QString& texto, Qt::CaseSensitivity) const;
    bool ReemplazarEnContenido(const QString& texto, QList<int>& posiciones, Qt::CaseSensitivity, const QString& nuevo);
    ZCFoundInFile* ReemplazarEnContenido(const QString& texto, Qt::CaseSensitivity, const QString& nuevo);

    bool LoadBinary(QDataStream&) override;
    void SaveBinary(QDataStream&) const override;

private:
    bool Lee(QByteArray&) const;
    bool EsImagen() const;
    /// `reemplaza` changes a text and tells whether it did.
    template<class F>
    bool Reescribe(F reemplaza);

    mutable std::mutex m_mutex;
    mutable QByteArray m_datos;
    mutable bool m_comprimido = false;
    mutable std::atomic<bool> m_avisado{false}; ///< that the contents cannot be read
};
