#pragma once

#include <QWidget>

class CestaEnVista;
class QLabel;
class ZCMainSucursalRunApp;
class ZCMapObjeto;
class ZCProcesadorListaClient;

/// A basket that stays open, with a line for what is said about it. The program puts it into a dock.
class ZCCestaDock : public QWidget
{
    Q_OBJECT
public:
    explicit ZCCestaDock(QWidget* padre = nullptr);

    /// False when the basket cannot be shown.
    bool Init(const ZCMapObjeto* cesta, ZCMainSucursalRunApp*);
    /// On the selected records, the caller's; null without any.
    ZCProcesadorListaClient* CrearProcesadorListaSelect();

protected:
    /// Lists send their records to the basket in sight.
    void showEvent(QShowEvent*) override;

private:
    CestaEnVista* m_cesta = nullptr;
    QLabel* m_mensaje;
};
