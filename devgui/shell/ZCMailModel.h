#pragma once

#include "basegui/models/ZCTreeModel.h"

class ZCZatpMail;

/// Messages of the internal mail, the newest first. The first column tells who wrote them, or to whom they go.
class ZCMailModel : public ZCTreeModel
{
    Q_OBJECT
public:
    ZCMailModel(bool conRemitente, QObject* parent);

    /// The messages stay the mail manager's.
    void setMails(const QList<ZCZatpMail*>& mails);
    /// Null for an invalid index.
    ZCZatpMail* GetMail(const QModelIndex& index) const;
    QString GetRemitente(const QModelIndex& index) const;

    QVariant data(const QModelIndex& index, int role) const override;
    QVariant headerData(int seccion, Qt::Orientation orientacion, int role = Qt::DisplayRole) const override;

protected:
    void CargarNodo(ZCTreeItem* pItem) const override;

private:
    const bool m_conRemitente;
    QList<ZCZatpMail*> m_mails; ///< in the order in which they came
};
