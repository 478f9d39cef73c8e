/*
 * Presents a list of messages as a flat table of four columns, without owning them. setMails()
 * swaps the list and empties the root, and CargarNodo() then makes a row for each message,
 * starting from the end of the list. data() gets its message from the row's item, while
 * headerData() works it out from the row number, so both depend on the same reversed order.
 */
#include "devgui/shell/ZCMailModel.h"

#include "core/protocol/ZCZatpMail.h"
#include "devgui/shell/ZCMailEditDlg.h"

#include <QFontMetrics>
#include <QGuiApplication>
#include <QIcon>

ZCMailModel::ZCMailModel(bool conRemitente, QObject* parent) : ZCTreeModel(parent), m_conRemitente(conRemitente)
{
    m_titulosColumnas = QStringList{m_conRemitente ? tr("Remitente") : tr("Destinatario"), tr("Asunto"), tr("Mensaje"),
                                    tr("Fecha/Hora")};
}

void ZCMailModel::setMails(const QList<ZCZatpMail*>& mails)
{
    // The items point straight at the messages, so views must drop their indexes before the list
    // is exchanged.
    beginResetModel();
    m_mails = mails;
    m_raizArbol->ReinitRoot(nullptr);
    endResetModel();
}

void ZCMailModel::CargarNodo(ZCTreeItem* pItem) const
{
    // Messages have no children; they are marked as loaded below, and just the root is filled.
    if (pItem != m_raizArbol)
        return;
    // With three messages, positions 2, 1 and 0 become rows 0, 1 and 2.
    for (int i = m_mails.size() - 1; i >= 0; --i)
        pItem->AddChild(m_mails.at(i), 0)->SetCargado(true);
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

QVariant ZCMailModel::data(const QModelIndex& index, int role) const
{
    const ZCZatpMail* mail = GetMail(index);
    if (!mail)
        return {};
    const int columna = index.column();
    switch (role) {
    case Qt::DisplayRole:
        switch (columna) {
        case 0: return (m_conRemitente ? mail->m_remitente : mail->m_destinatario).m_usuario;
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
        // The first column alone sets the row height: three lines at 10 points, however long the
        // message is.
        if (columna > 0)
            return {}; // as high as what is written there
        QFont fuente = QGuiApplication::font();
        fuente.setPointSize(10);
        return QSize(0, 3 * QFontMetrics(fuente).lineSpacing());
    }
    default: return {};
    }
}

QVariant ZCMailModel::headerData(int seccion, Qt::Orientation orientacion, int role) const
{
    if (orientacion == Qt::Horizontal)
        return ZCTreeModel::headerData(seccion, orientacion, role);
    // Undoes the reversal: with five messages, section 0 shows the icon of position 4. value()
    // gives null for a section out of range.
    const ZCZatpMail* mail = role == Qt::DecorationRole ? m_mails.value(m_mails.size() - 1 - seccion) : nullptr;
    return mail ? QVariant(IconoDeMensaje(mail->m_tipo)) : QVariant();
}

#include "moc_ZCMailModel.cpp"
