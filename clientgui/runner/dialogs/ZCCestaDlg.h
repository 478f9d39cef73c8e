#pragma once

#include <QDialog>
#include <QList>

class CestaEnVista;
class QStatusBar;
class QTabWidget;
class ZCMainSucursalRunApp;
class ZCMapObjeto;
class ZCProcesadorListaClient;

/// Shows baskets of one table, and hands over what the user selects there, taken out of the basket or not.
class ZCCestaDlg : public QDialog
{
    Q_OBJECT
public:
    ZCCestaDlg(QWidget* padre, bool activarMueve);
    /// What was moved is gone from its basket then, and the basket shown last is the table's current one.
    ~ZCCestaDlg() override;

    /// False when the basket cannot be shown.
    bool AddCesta(const ZCMapObjeto* cesta, ZCMainSucursalRunApp*);
    void NoMoreCestas();
    /// On the selected records, the caller's; null without any.
    ZCProcesadorListaClient* CrearProcesadorListaSelect();

public slots:
    /// Moves.
    void accept() override;
    void onCopiar();
    /// Its lists are asked first, like any view that closes.
    void done(int resultado) override;

private:
    CestaEnVista* GetActual() const;

    QList<CestaEnVista*> m_cestas;
    QTabWidget* m_pestanas = nullptr; ///< with several baskets
    QStatusBar* m_estado;
    const bool m_activarMueve; ///< a double click takes the record out of the basket
    bool m_mueve = false;
};
