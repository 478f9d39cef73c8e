#pragma once

#include "core/values/ZCObjeto.h"

#include <QDateTime>
#include <QString>

class ZCBankDir;

/// A file or folder of a box's file bank.
class ZCBankItem : public ZCObjeto
{
    Q_OBJECT
public:
    ZCBankItem(bool carpeta, ZCBankItem* padre);
    using ZCObjeto::operator=;
    ZCBankItem& operator=(const ZCBankItem&);
    /// Folders first, then by name without regard to case.
    bool operator<(const ZCBankItem&) const;

    bool EsCarpeta() const { return m_carpeta; }
    ZCBankItem* GetPadre() const { return m_padre; }
    ZCBankItem* GetItemRaiz();
    const QString& GetNombre() const { return m_nombre; }
    void SetNombre(const QString& nombre) { m_nombre = nombre; }
    QString GetExtension() const;
    QString GetFullPath() const;
    QString GetFullPathSinProyecto() const;
    const QDateTime& GetFechaHora() const { return m_fechaHora; }
    void SetFechaHora(const QDateTime& fechaHora) { m_fechaHora = fechaHora; }
    /// The client writes the item to its disk when it caches the box.
    bool EsParaDiscoCliente() const { return m_flags & 1; }
    void SetParaDiscoCliente(bool b) { m_flags = b ? m_flags | 1 : m_flags & ~1; }

    /// Stamps the item and tells the box, which refuses with "not locked" when it is not locked for editing.
    void SetModified();
    void emitSignalModified() { emit signalModified(); }

    bool LoadBinary(QDataStream&) override;
    void SaveBinary(QDataStream&) const override;

signals:
    void signalModified();

private:
    friend class ZCBankDir;

    bool m_carpeta;
    ZCBankItem* m_padre;
    QString m_nombre;
    QDateTime m_fechaHora;
    qint32 m_flags = 0;
};

bool casepBankItemMenorQue(const ZCBankItem*, const ZCBankItem*);
