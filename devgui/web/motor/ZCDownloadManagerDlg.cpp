/*
 * Keeps the window of downloads, and its list on the disk. The dialog owns the list of items; the
 * model only reads and shortens it, and each row is drawn by the item's own widget laid over the
 * cell. When an item reports a change, its row gets a new icon and height and may be dropped,
 * depending on the policy and on private browsing. Changes of the list are reported to the saver,
 * and closing down forces a last save.
 */
#include "devgui/web/motor/ZCDownloadManagerDlg.h"

#include "devgui/web/motor/AjustesWeb.h"
#include "devgui/web/motor/ZCDownloadItemWidget.h"
#include "devgui/web/motor/ZCWebAutoSaver.h"
#include "devgui/web/motor/ZCWebViewMotor.h"

#include <QCoreApplication>
#include <QHBoxLayout>
#include <QHeaderView>
#include <QLabel>
#include <QMetaEnum>
#include <QPushButton>
#include <QStyle>
#include <QTableView>
#include <QWebSettings>

#include <algorithm>

ZCDownloadManagerDlg::ZCDownloadManagerDlg(QWidget* parent)
    : QDialog(parent), m_pTableView(new QTableView(this)), m_pModel(new ZCDownloadManagerModel(this)),
      m_pButtonCleanup(new QPushButton(tr("Limpiar"), this)), m_pLabelCount(new QLabel(this)),
      m_pAutoSaver(new ZCWebAutoSaver(this))
{
    setWindowTitle(tr("Descargas"));
    m_pTableView->verticalHeader()->hide();
    m_pTableView->horizontalHeader()->hide();
    m_pTableView->setShowGrid(false);
    m_pTableView->setAlternatingRowColors(true);
    m_pTableView->horizontalHeader()->setStretchLastSection(true);
    m_pTableView->setModel(m_pModel);
    m_pTableView->setSelectionBehavior(QAbstractItemView::SelectRows);
    m_pButtonCleanup->setAutoDefault(false); // nor by the Enter key
    connect(m_pButtonCleanup, &QPushButton::clicked, this, &ZCDownloadManagerDlg::cleanup);
    auto* columna = new QVBoxLayout(this);
    columna->addWidget(m_pTableView);
    auto* fila = new QHBoxLayout;
    fila->addWidget(m_pButtonCleanup);
    fila->addStretch();
    fila->addWidget(m_pLabelCount);
    fila->addStretch();
    columna->addLayout(fila);
    resize(640, 360);
    // Needs the model already set on the table, because each restored row places a widget in it.
    load();
    updateItemCount();
    connect(qApp, &QCoreApplication::aboutToQuit, this, &ZCDownloadManagerDlg::Termina);
}

ZCDownloadManagerDlg::~ZCDownloadManagerDlg() { Termina(); }

void ZCDownloadManagerDlg::Termina()
{
    // Resizing the window reports no change, so one is reported here; otherwise a new size alone
    // might not be saved.
    m_pAutoSaver->changeOccurred();
    m_pAutoSaver->saveIfNeccessary();
}

// The list on the disk

static QString ClaveDescarga(int i, const char* que)
{
    // Number and field make the key, as in "download_0_url".
    return QStringLiteral("download_%1_").arg(i) + QLatin1String(que);
}

void ZCDownloadManagerDlg::load()
{
    QSettings ajustes = AjustesWeb();
    ajustes.beginGroup(ClaveWeb::descargas);
    const QSize size = ajustes.value(QStringLiteral("size")).toSize();
    if (size.isValid())
        resize(size);
    bool hay = false;
    // The policy is stored by the name of its enum value, so renaming a value loses the setting;
    // an unknown name falls back to Never.
    const int politica = QMetaEnum::fromType<RemovePolicy>().keyToValue(
        ajustes.value(QStringLiteral("removeDownloadsPolicy"), "Never").toByteArray().constData(), &hay);
    m_removePolicy = hay ? RemovePolicy(politica) : Never;
    // The first missing number ends the list, so save() must number without gaps. An entry with an
    // empty field is passed over, and reading goes on.
    for (int i = 0; ajustes.contains(ClaveDescarga(i, "url")); ++i) {
        const QUrl url = ajustes.value(ClaveDescarga(i, "url")).toUrl();
        const QString fichero = ajustes.value(ClaveDescarga(i, "location")).toString();
        if (url.isEmpty() || fichero.isEmpty())
            continue;
        auto* item = new ZCDownloadItemWidget(nullptr, true, nullptr);
        // An entry without the mark counts as finished.
        item->Restaura(url, fichero, ajustes.value(ClaveDescarga(i, "done"), true).toBool());
        addItem(item);
    }
}

void ZCDownloadManagerDlg::save()
{
    QSettings ajustes = AjustesWeb();
    ajustes.beginGroup(ClaveWeb::descargas);
    ajustes.setValue(QStringLiteral("removeDownloadsPolicy"),
                     QString::fromLatin1(QMetaEnum::fromType<RemovePolicy>().valueToKey(m_removePolicy)));
    ajustes.setValue(QStringLiteral("size"), size());
    if (m_removePolicy == Exit)
        return;
    int i = 0;
    for (const ZCDownloadItemWidget* item : qAsConst(m_listItems)) {
        // Name and password in an address do not go to the disk.
        ajustes.setValue(ClaveDescarga(i, "url"), item->GetUrl().adjusted(QUrl::RemoveUserInfo));
        ajustes.setValue(ClaveDescarga(i, "location"), item->GetFichero());
        ajustes.setValue(ClaveDescarga(i, "done"), item->downloadedSuccessfully());
        ++i;
    }
    // A longer list saved before leaves entries behind: after 5 and now 3, numbers 3 and 4 must
    // go, or load() would bring them back.
    for (; ajustes.contains(ClaveDescarga(i, "url")); ++i)
        for (const char* que : {"url", "location", "done"})
            ajustes.remove(ClaveDescarga(i, que));
}

void ZCDownloadManagerDlg::setRemovePolicy(RemovePolicy politica)
{
    if (politica == m_removePolicy)
        return;
    m_removePolicy = politica;
    m_pAutoSaver->changeOccurred();
}

// Downloads

int ZCDownloadManagerDlg::activeDownloads() const
{
    return int(std::count_if(m_listItems.begin(), m_listItems.end(),
                             [](const ZCDownloadItemWidget* item) { return item->downloading(); }));
}

void ZCDownloadManagerDlg::download(QNetworkRequest request, bool requestFileName)
{
    if (request.url().isEmpty())
        return;
    ZCWebViewMotor::OlvidaRespuestas();
    // The page that leads on to the file is not the file.
    request.setAttribute(QNetworkRequest::RedirectPolicyAttribute, QNetworkRequest::NoLessSafeRedirectPolicy);
    handleUnsupportedContent(ZCWebViewMotor::GetNetworkAccessManager()->get(request), requestFileName);
}

void ZCDownloadManagerDlg::handleUnsupportedContent(QNetworkReply* reply, bool requestFileName)
{
    if (!reply || reply->url().isEmpty())
        return;
    bool hay = false;
    const qint64 cuanto = reply->header(QNetworkRequest::ContentLengthHeader).toLongLong(&hay);
    // Only a length that is given and is zero ends it here; without the header the download goes
    // ahead.
    if (hay && cuanto == 0)
        return;
    auto* item = new ZCDownloadItemWidget(reply, requestFileName, this);
    // The window comes up for the first new download, and again once the list has been emptied.
    // Restored rows do not count as new.
    const bool primera = m_listItems.isEmpty() || !m_hayNuevas;
    m_hayNuevas = true;
    addItem(item);
    // A status sent from the item's constructor found no one connected.
    ActualizaFila(item); // it may have ended already
    // The file name is empty when the user has cancelled the question. The row may be gone
    // already, but the item still lives, as deleteLater() waits for the event loop.
    if (primera && !item->GetFichero().isEmpty())
        show();
}

void ZCDownloadManagerDlg::addItem(ZCDownloadItemWidget* item)
{
    connect(item, &ZCDownloadItemWidget::statusChanged, this, &ZCDownloadManagerDlg::updateRow);
    const int row = m_listItems.size();
    m_pModel->beginInsertRows(QModelIndex(), row, row);
    m_listItems.append(item);
    m_pModel->endInsertRows();
    updateItemCount();
    // Only after endInsertRows() does the model give a valid index for this row. The view takes
    // over the widget.
    m_pTableView->setIndexWidget(m_pModel->index(row, 0), item);
    item->SetIcono(style()->standardIcon(QStyle::SP_FileIcon).pixmap(48, 48));
    m_pTableView->setRowHeight(row, item->sizeHint().height());
}

void ZCDownloadManagerDlg::updateItemCount()
{
    const int cuantas = m_listItems.size();
    m_pLabelCount->setText(cuantas == 1 ? tr("1 descarga") : tr("%1 descargas").arg(cuantas));
    // Only rows that are not running can be cleared: with 3 rows and 1 running the button is
    // enabled, with 1 and 1 it is not.
    m_pButtonCleanup->setEnabled(cuantas - activeDownloads() > 0);
}

// sender() is only valid inside a signal's call, so direct callers use ActualizaFila().
void ZCDownloadManagerDlg::updateRow() { ActualizaFila(qobject_cast<ZCDownloadItemWidget*>(sender())); }

void ZCDownloadManagerDlg::ActualizaFila(ZCDownloadItemWidget* item)
{
    const int row = m_listItems.indexOf(item);
    if (row < 0)
        return;
    QIcon icono = m_iconos.icon(QFileInfo(item->GetFichero()));
    if (icono.isNull())
        icono = style()->standardIcon(QStyle::SP_FileIcon);
    item->SetIcono(icono.pixmap(48, 48));
    m_pTableView->setRowHeight(row, item->minimumSizeHint().height());
    const bool privada = QWebSettings::globalSettings()->testAttribute(QWebSettings::PrivateBrowsingEnabled);
    // In private browsing a stopped or failed download leaves the list as well; the policy removes
    // only those that succeeded.
    if ((privada && !item->downloading()) || (m_removePolicy == SuccessFullDownload && item->downloadedSuccessfully()))
        m_pModel->removeRows(row, 1);
    updateItemCount();
}

void ZCDownloadManagerDlg::cleanup()
{
    if (m_listItems.isEmpty())
        return;
    // Asks for all rows; the model leaves out those still running.
    m_pModel->removeRows(0, m_listItems.size());
    updateItemCount();
    m_pAutoSaver->changeOccurred();
}

// Rows

ZCDownloadManagerModel::ZCDownloadManagerModel(ZCDownloadManagerDlg* dlg) : QAbstractListModel(dlg), m_pDlg(dlg) {}

int ZCDownloadManagerModel::rowCount(const QModelIndex& parent) const
{
    return parent.isValid() ? 0 : m_pDlg->m_listItems.size();
}

QVariant ZCDownloadManagerModel::data(const QModelIndex& index, int role) const
{
    // A row out of range gives a null pointer, which the condition below tests.
    const ZCDownloadItemWidget* item = m_pDlg->m_listItems.value(index.row());
    // Tooltips may be taken for rich text, and the reason can contain text from elsewhere, so it
    // is escaped.
    return role == Qt::ToolTipRole && item && !item->downloadedSuccessfully() ? item->GetInfo().toHtmlEscaped()
                                                                              : QVariant();
}

bool ZCDownloadManagerModel::removeRows(int row, int count, const QModelIndex& parent)
{
    if (parent.isValid())
        return false;
    // From the end, so that a removal does not shift the rows still to be visited. Running
    // downloads in between stay, so each row is announced on its own and not the range at once.
    for (int i = row + count - 1; i >= row; --i) {
        ZCDownloadItemWidget* item = m_pDlg->m_listItems.value(i);
        if (!item || item->downloading())
            continue;
        beginRemoveRows(parent, i, i);
        m_pDlg->m_listItems.removeAt(i);
        // Not deleted at once: the call may come from a signal of this very item, whose method is
        // still running.
        item->deleteLater();
        endRemoveRows();
    }
    m_pDlg->m_pAutoSaver->changeOccurred();
    return true;
}

#include "moc_ZCDownloadManagerDlg.cpp"
