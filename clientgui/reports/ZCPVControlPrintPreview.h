#pragma once

#include "clientgui/lists/ZCPVControlLista.h"

#include <QPageLayout>
#include <memory>

class QComboBox;
class QLabel;
class QLineEdit;
class QPrinter;
class QPrintPreviewWidget;
class ZCImpresorInformes;

/// Shows a report page by page before it is printed, and prints it as it is shown. It is a list view: its list can be
/// changed as any other, but no record of it is ever selected. A report with groupings has its own order.
class ZCPVControlPrintPreview : public ZCPVControlLista
{
    Q_OBJECT
public:
    enum ViewMode { SinglePageView = 0, FacingPagesView, AllPagesView };
    Q_ENUM(ViewMode)
    enum Orientation { Portrait = 0, Landscape };
    Q_ENUM(Orientation)

    explicit ZCPVControlPrintPreview(QWidget* padre);
    ~ZCPVControlPrintPreview() override;

    void ResetModel() override;
    void Refrescar() override { ResetModel(); }
    void SelectDir(unsigned int) override {}
    bool GetMultiSeleccion(ZCTabladir&) override { return false; }
    QSize sizeHint() const override { return {860, 720}; }

signals:
    /// For other programs: the user has done with it.
    void cerrar();
    /// Whoever has found its records may look once more.
    void signalSeImprime();

public slots:
    void onInvertirOrden() override;
    void onOrdenar() override;
    void onQuitar() override {}

    // For scripts. Pages count from 1, a zoom is a factor when it is read and a percentage when it is set.
    int pageCount() const;
    int currentPage() const;
    void setCurrentPage(int nPage);
    int orientation() const;
    void setOrientation(int nOrientation);
    bool isFitting() const;
    void fitInView();
    void fitToWidth();
    double zoomFactor() const;
    void setZoomFactor(double factor);
    int viewMode() const;
    void setViewMode(int nViewMode);
    void print() { onPrint(); }
    void print(const QString& szPrinterName, bool bHighRes);
    void printToFile() { ImprimeAFichero(false); }
    void printToFile(const QString& szPathFile);

protected slots:
    void DoImpresion(QPrinter* pPrinter);
    void onPreviewChanged();
    void onFit(QAction* pAction);
    void onZoomFactorChanged();
    void onZoomIn();
    void onZoomOut();
    void onPaginaPrimera();
    void onPaginaAnterior();
    void onPaginaSiguiente();
    void onPaginaUltima();
    void onPaginaEdited();
    void onSetMode(QAction* pAction);
    void onPageSetup();
    void onPrint();
    void onPrintToFile() { ImprimeAFichero(true); }
    void onCerrar();

protected:
    void showEvent(QShowEvent*) override;
    bool CreaVista() override;
    void MuestraActual(int) override {}

private:
    /// What has been asked for: once for many changes, and never while the report is at work or a dialog is open.
    void Repinta();
    void CreaToolBar();
    QAction* Boton(QToolBar*, const QString& texto, const char* icono, void (ZCPVControlPrintPreview::*)(),
                   QActionGroup* = nullptr);
    QAction* Opcion(QToolBar*, const QString& texto, const char* icono, QActionGroup*);
    void Ajusta(bool ajusta);
    void PonModo(int modo);
    void MuestraZoom();
    void MuestraPagina();
    /// On another output, which `prepara` sets up: a file with the page that the preview shows, a printer with what
    /// somebody has changed of it.
    void ImprimeEn(bool aFichero, const std::function<bool()>& prepara);
    /// Where the report says, unless somebody is to choose.
    void ImprimeAFichero(bool pregunta);
    bool TieneAgrupamientos(const QString& titulo) const;

    int m_imprimiendo = 0;
    bool m_pedida = false;    ///< a repaint is on its way
    bool m_sinPedir = false;  ///< which only a clock or a colleague has set off
    bool m_alMostrar = false; ///< it has not been painted since it was hidden, or something has been stored
    bool m_colocada = false;  ///< its first page was shown from its head
    std::unique_ptr<ZCImpresorInformes> m_impresor;
    QPageLayout m_alAbrir; ///< the page with which it began
    QPrintPreviewWidget* m_vista = nullptr;
    QLineEdit* m_pagina = nullptr;
    QLabel* m_paginas = nullptr;
    QComboBox* m_zoom = nullptr;
    QActionGroup* m_ajuste;
    QActionGroup* m_orientacion;
    QActionGroup* m_navegacion;
    QActionGroup* m_modo;
    QAction* m_ajustaAncho = nullptr;
    QAction* m_ajustaPagina = nullptr;
};
