#pragma once

#include <QAbstractListModel>
#include <QDialog>
#include <QFileIconProvider>
#include <QNetworkRequest>

#include <memory>

class QLabel;
class QNetworkReply;
class QPushButton;
class QTableView;
class ZCDownloadItemWidget;
class ZCDownloadManagerModel;
class ZCWebAutoSaver;

/// The downloads of the browser, those of former days included. One window for the program; it shows itself at the
/// first download of a run.
class ZCDownloadManagerDlg : public QDialog
{
    Q_OBJECT
public:
    enum RemovePolicy { Never, Exit, SuccessFullDownload };
    Q_ENUM(RemovePolicy)

    explicit ZCDownloadManagerDlg(QWidget* parent);
    ~ZCDownloadManagerDlg() override;

    int activeDownloads() const;
    RemovePolicy removePolicy() const { return m_removePolicy; }
    void setRemovePolicy(RemovePolicy);
    const QList<ZCDownloadItemWidget*>& GetItems() const { return m_listItems; }

public slots:
    /// `requestFileName`: the user says where to.
    void download(QNetworkRequest request, bool requestFileName = false);
    void download(QUrl url, bool requestFileName = false) { download(QNetworkRequest(url), requestFileName); }
    /// Takes over a reply that has begun elsewhere.
    void handleUnsupportedContent(QNetworkReply* reply, bool requestFileName = false);
    /// Takes away what is not on its way.
    void cleanup();

private slots:
    void save();
    void updateRow();

private:
    friend class ZCDownloadManagerModel;

    void load();
    void addItem(ZCDownloadItemWidget*);
    void updateItemCount();
    void ActualizaFila(ZCDownloadItemWidget*);
    void Termina();

    QTableView* m_pTableView;
    ZCDownloadManagerModel* m_pModel;
    QPushButton* m_pButtonCleanup;
    QLabel* m_pLabelCount;
    ZCWebAutoSaver* m_pAutoSaver;
    QFileIconProvider m_iconos;
    QList<ZCDownloadItemWidget*> m_listItems;
    RemovePolicy m_removePolicy = Never;
    bool m_hayNuevas = false; ///< something has been downloaded in this run
};

/// Its rows: one for each download, which the window shows as widgets.
class ZCDownloadManagerModel : public QAbstractListModel
{
    Q_OBJECT
public:
    explicit ZCDownloadManagerModel(ZCDownloadManagerDlg* dlg);

    int rowCount(const QModelIndex& parent = QModelIndex()) const override;
    QVariant data(const QModelIndex&, int role = Qt::DisplayRole) const override;
    /// Only what is not on its way.
    bool removeRows(int row, int count, const QModelIndex& parent = QModelIndex()) override;

private:
    friend class ZCDownloadManagerDlg;
    ZCDownloadManagerDlg* m_pDlg;
};
