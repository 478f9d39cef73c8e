#pragma once

#include "basegui/app/ZCDialog.h"

#include <memory>

class QLabel;
class QLineEdit;
class QStackedWidget;
class QTreeView;
class ZCMultiFileRun;
class ZCSitio;
class ZFilePathEditBrowser;

/// Makes an installation package of a solution, and then shows what the file holds.
class ZCEmpaquetarDlg : public ZCDialog
{
    Q_OBJECT
public:
    ZCEmpaquetarDlg(const ZCSitio*, QWidget* parent);
    ~ZCEmpaquetarDlg() override;

    /// Packs. What goes wrong is told, and the dialog stays as it is.
    void accept() override;
    /// With the package made, closing accepts.
    void reject() override;

private:
    void ActualizaBoton();
    bool Empaqueta();
    void MuestraContenido();

    const ZCSitio* m_sitio;
    QStackedWidget* m_pila;
    QLineEdit* m_nombre;
    QLineEdit* m_version;
    ZFilePathEditBrowser* m_logo;
    ZFilePathEditBrowser* m_banner;
    ZFilePathEditBrowser* m_fichero;
    QTreeView* m_contenido;
    QLabel* m_falta;                           ///< what has to be there before it
    std::unique_ptr<ZCMultiFileRun> m_paquete; ///< once it is made
};
