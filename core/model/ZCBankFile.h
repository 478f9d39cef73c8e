#pragma once

#include "core/model/ZCBankItem.h"

#include <QByteArray>
#include <QList>

#include <mutex>

class ZCFoundInFile;

/// A file of the bank. Its contents stay compressed as they were read until somebody asks for them.
class ZCBankFile : public ZCBankItem
{
    Q_OBJECT
public:
    explicit ZCBankFile(ZCBankItem* padre);
    using ZCObjeto::operator=;
    ZCBankFile& operator=(const ZCBankFile&);

    /// A copy, taken under the file's lock.
    QByteArray GetContenido() const;
    /// Stores without stamping.
    void SetContenido(const QByteArray&);

    bool ExportToDisco(const QString& ruta) const;
    bool ContienesElTexto(const QString&) const;
    bool BuscarEnContenido(const QString& texto, QList<int>& posiciones, Qt::CaseSensitivity) const;
    ZCFoundInFile* BuscarEnContenido(const QString& texto, Qt::CaseSensitivity) const;
    bool ReemplazarEnContenido(const QString& texto, QList<int>& posiciones, Qt::CaseSensitivity, const QString& nuevo);
    ZCFoundInFile* ReemplazarEnContenido(const QString& texto, Qt::CaseSensitivity, const QString& nuevo);

    bool LoadBinary(QDataStream&) override;
    void SaveBinary(QDataStream&) const override;

private:
    mutable std::mutex m_mutex;
    mutable QByteArray m_contenido;
    mutable QByteArray m_comprimido;  ///< as read or written last; empty once the contents changed
};
