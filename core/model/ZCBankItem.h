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
    /// Takes over the name and the date.
    ZCBankItem& operator=(const ZCBankItem&);
    /// Folders first, then by name without regard to case.
    bool operator<(const ZCBankItem&) const;

    bool EsCarpeta() const { return m_carpeta; }
    ZCBankItem* GetPadre() const { return m_padre; }
    ZCBankItem* GetItemRaiz() { return const_cast<ZCBankItem*>(Raiz()); }
    const QString& GetNombre() const { return m_nombre; }
    void SetNombre(const QString& nombre) { m_nombre = nombre; }
    /// In lower case, without the dot.
    QString GetExtension() const;
    /// From the root, whose name is the identifier of the box.
    QString GetFullPath() const;
    QString GetFullPathSinProyecto() const;
    const QDateTime& GetFechaHora() const { return m_fechaHora; }
    void SetFechaHora(const QDateTime& fechaHora) { m_fechaHora = fechaHora; }
    /// The client writes the item to its disk when it caches the box.
    bool EsParaDiscoCliente() const { return m_flags & 1; }
    void SetParaDiscoCliente(bool b) { m_flags = b ? m_flags | 1 : m_flags & ~1; }

    /// Throws the `const char*` "not locked" when the box is not locked for editing: to be asked before a change.
    void AseguraEditable() const;
    /// Stamps the item and marks the box modified, which refuses in the same way, with nothing stamped.
    void SetModified();
    void emitSignalModified() { emit signalModified(); }

    bool LoadBinary(QDataStream&) override;
    void SaveBinary(QDataStream&) const override;

signals:
    /// Of the root alone: something in its bank has changed. Listeners throw nothing.
    void signalModified();

private:
    friend class ZCBankDir;

    const ZCBankItem* Raiz() const;

    bool m_carpeta;
    ZCBankItem* m_padre;
    QString m_nombre;
    QDateTime m_fechaHora;
    qint32 m_flags = 0;
};

bool casepBankItemMenorQue(const ZCBankItem*, const ZCBankItem*);
