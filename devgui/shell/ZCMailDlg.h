#pragma once

#include <QDialog>

class QAction;
class QModelIndex;
class QTableView;
class QTabWidget;
class ZCMailModel;
class ZCZatpMail;

/// The internal mail: what has been received, read, written and sent, a tab each. Messages that have been there while
/// the first one was in front are read once the dialog closes.
class ZCMailDlg : public QDialog
{
    Q_OBJECT
public:
    ZCMailDlg(const QString& szServidor, const QString& szUsuario, const QString& enganche, QWidget* parent);
    ~ZCMailDlg() override;

    // Each reloads its tab; the selected message stays selected.
    void CargaModelRecibidos();
    void CargaModelLeidos();
    void CargaModelPendientes();
    void CargaModelEnviados();
    void CargaAllModels();
    QTableView* GetCurrentTablaView() const;

public slots:
    void onNewZMail();
    void onResponderZMail();
    void onZMailSended();
    void onZMailReceived();
    void onCurrentTabChanged(int nIndex);

private:
    enum Pestana { Recibidos, Leidos, Pendientes, Enviados, NumPestanas };

    void Carga(Pestana cual);
    /// The tab in front, whose messages are there now.
    void Ensena();
    void EndisableResponder();
    void Escribe(const QString& destinatario, bool destinatarioEditable);

    const QString m_szServidor, m_szUsuario, m_enganche;
    QTabWidget* m_pestanas;
    QTableView* m_tablas[NumPestanas];
    ZCMailModel* m_modelos[NumPestanas];
    QList<ZCZatpMail*> m_vistos; ///< of those received
    QAction* m_actionNuevo;
    QAction* m_actionResponder;
};
