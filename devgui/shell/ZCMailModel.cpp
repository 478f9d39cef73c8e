#include "devgui/shell/ZCMailModel.h"

#include "core/protocol/ZCZatpMail.h"
#include "devgui/shell/ZCMailEditDlg.h"

#include <QFontMetrics>
#include <QGuiApplication>
#include <QIcon>

ZCMailModel::ZCMailModel(bool bRemitente, QObject* parent) : ZCTreeModel(parent), m_bRemitente(bRemitente)
{
    m_aszTitulos =
        QStringList{m_bRemitente ? tr("Remitente") : tr("Destinatario"), tr("Asunto"), tr("Mensaje"), tr("Fecha/Hora")};
}

void ZCMailModel::setMails(const QList<ZCZatpMail*>& aMails)
{
    beginResetModel();
    m_aMails = aMails;
    m_pRoot->ReinitRoot(nullptr);
    endResetModel();
}

void ZCMailModel::CargarNodo(ZCTreeItem* pItem) const
{
    if (pItem != m_pRoot)
        return;
    for (int i = m_aMails.size() - 1; i >= 0; --i)
        pItem->AddChild(m_aMails.at(i), 0)->SetCargado(true);
}

ZCZatpMail* ZCMailModel::GetMail(const QModelIndex& index) const
{
    return index.isValid() ? static_cast<ZCZatpMail*>(GetItem(index)->GetData()) : nullptr;
}

QString ZCMailModel::GetRemitente(const QModelIndex& index) const
{
    const ZCZatpMail* mail = GetMail(index);
    return mail ? mail->m_remitente.m_usuario : QString();
}

QVariant ZCMailModel::data(const QModelIndex& index, int nRole) const
{
    const ZCZatpMail* mail = GetMail(index);
    if (!mail)
        return {};
    const int columna = index.column();
    switch (nRole) {
    case Qt::DisplayRole:
        switch (columna) {
        case 0: return (m_bRemitente ? mail->m_remitente : mail->m_destinatario).m_usuario;
        case 1: return mail->m_asunto;
        case 2: return mail->m_texto;
        default: return mail->m_fecha;
        }
    case Qt::FontRole: {
        if (columna > 1)
            return {};
        QFont negrita = QGuiApplication::font();
        negrita.setBold(true);
        return negrita;
    }
    case Qt::TextAlignmentRole:
        return int(Qt::AlignTop | (columna < 2 ? Qt::AlignLeft : columna == 2 ? Qt::AlignJustify : Qt::AlignRight));
    case Qt::SizeHintRole: {
        QFont fuente = QGuiApplication::font();
        fuente.setPointSize(10);
        return QSize(0, 3 * QFontMetrics(fuente).lineSpacing());
    }
    default: return {};
    }
}

QVariant ZCMailModel::headerData(int nSeccion, Qt::Orientation eOrientacion, int nRole) const
{
    if (eOrientacion == Qt::Horizontal)
        return ZCTreeModel::headerData(nSeccion, eOrientacion, nRole);
    const ZCZatpMail* mail = nRole == Qt::DecorationRole ? m_aMails.value(m_aMails.size() - 1 - nSeccion) : nullptr;
    return mail ? QVariant(IconoDeMensaje(mail->m_tipo)) : QVariant();
}

#include "moc_ZCMailModel.cpp"
