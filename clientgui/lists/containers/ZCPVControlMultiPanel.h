#pragma once

#include "clientgui/lists/ZCPVControlLista.h"

#include <QSizeF>
#include <QTimer>

#include <vector>

class QAction;
class QComboBox;
class QGraphicsScene;
class QGraphicsView;
class QSlider;
class ZCGraphicsView;
class ZCMPIDialog;
class ZCRegistro;

/// A list of records as panels, each with a view of its own: one for each record, with what a process makes of it, or
/// one for each value of a field, with the records that have it. Commands go to the panel that is active.
///
/// Panels that have not been in sight yet are empty frames: a view costs a process and a reader. One for a value stays
/// as it is while records come and go, and is hidden without any: somebody may have opened a form from it.
class ZCPVControlMultiPanel : public ZCPVControlLista
{
    Q_OBJECT
public:
    explicit ZCPVControlMultiPanel(QWidget* padre);
    ~ZCPVControlMultiPanel() override;

    void ResetModel() override;
    /// Panels for values stay; records come and go in them.
    void Renueva(const ZCTabladir&) override;
    void Refrescar() override;
    void RefrescarVariableGlobal(const ZCIdentificadorPrimario&) override;
    /// Changed forms are saved, dropped or keep the view open.
    bool PreguntaSiCierra(RespuestasAlCerrar&) override;
    /// In one of its panels, which Qt knows as windows of their own.
    bool SeEscribe() const override;

    /// In a panel of records with the same value, a new one has that, too.
    void PreparaNueva(ZCFicha&, const ZCPVControl* hija) override;
    void AnotaAnadida(const ZCMapObjeto* tabla, zdir n) override;

    int GetNumeroPaneles() const { return int(m_paneles.size()); }
    /// Null for a panel that has not been in sight, and outside them.
    ZCPVControl* GetPVCPanel(int panel) const;
    ZCPVControl* GetPVCPanelActivo() const { return GetPVCPanel(m_activo); }
    /// -1 for a view that is in no panel.
    int LocalizarPVCPanel(const ZCPVControl*) const;

public slots:
    bool onFormularioAlta() override;
    bool onFormularioBaja() override;
    bool onFormularioModificacion() override;

protected slots:
    void onFirstPVCPanel() { ActivaYMuestra(GetVisible(0, 1)); }
    void onPrevPVCPanel();
    void onNextPVCPanel();
    void onLastPVCPanel() { ActivaYMuestra(GetVisible(GetNumeroPaneles() - 1, -1)); }
    void onLupaAuto();
    void onSceneScaleChanged(const QString& szScale);
    void onResizeItemWidth(int nWidth) { RedimAllPanels(nWidth, 0); }
    void onResizeItemHeight(int nHeight) { RedimAllPanels(0, nHeight); }

protected:
    ZCPVControlLista* GetVistaDeMarcas() const override;
    ZCPVControl* GetVistaActiva() const override { return GetPVCPanelActivo(); }
    bool CreaVista() override;
    void MuestraActual(int posicion) override;
    void FilaPuesta(int posicion) override;
    void FilaQuitada(int posicion) override { FilaPuesta(posicion); }
    bool AceptaEdicion() override { return PuedeCerrarse(); }
    bool eventFilter(QObject*, QEvent*) override;

private:
    struct Panel
    {
        ZCGraphicsView* item = nullptr;
        ZCMPIDialog* marco = nullptr; ///< made when the panel is filled
        int fila = 0, columna = 0;
        int posicion = 0;  ///< in the view's list, of the record that it is for
        ZCTabladir fichas; ///< of one for a value
        ZCDato valor;
        QStringList clave;          ///< by which it is told from others with the same value; empty when there are none
        QVector<QByteArray> codigo; ///< what a new record gets in the fields of the value
        bool hecho = false;
    };
    bool EsPorValores() const;
    void CreaPaneles();
    /// Until somebody has chosen one, the first is in the corner.
    void MuestraPrimero();
    void CreaPanelesDeFichas(int columnas);
    void CreaPanelesDeValores(int columnas);
    void CreaPanelDeValor(const ZCDato& valor, const ZCTabladir& fichas);
    /// The records of each panel, by the value of the field. `aparte`: the view's own list keeps its order.
    void Parte(QList<ZCTabladir>& listas, QList<ZCDato>& valores, bool aparte);
    /// Some may belong into another panel now. At the latest after `ms`.
    void PideReparto(int ms = 0);
    void Reparte();
    /// False while somebody writes in the panel, which then keeps its records.
    bool PonFichas(int panel, const ZCTabladir& fichas);
    void MuestraLosQueTienen();
    int GetPanelDe(zdir) const;
    /// The fields of a record that decide on its panel: a link, behind those of the parents of a sub-master.
    QVector<int> GetCamposPropios() const;
    /// What the first of the records has there.
    QVector<QByteArray> LeeCodigo(const ZCTabladir&);
    /// The whole code where the value is that of a sub-master, of which it is the last part; else empty.
    QStringList LeeClave(const ZCTabladir&);
    void CreaPanel(const QString& titulo, Panel);
    ZCMPIDialog* CreaMarco(ZCGraphicsView*);
    /// Runs the process and makes the view.
    void LlenaPanel(int panel);
    ZCProcesador* CreaProcesadorDePanel(int panel);
    /// The next one in sight that is still empty.
    void LlenaVisibles();
    void Coloca();
    void Coloca(const Panel&);
    /// The next panel in sight, from one on and including it.
    int GetVisible(int desde, int paso) const;
    void LimpiarEscena();
    void AjustaSizeEscena();
    void Activa(int panel);
    void ActivaYMuestra(int panel);
    void Activado(ZCGraphicsView*);
    QList<QPointer<ZCPVControl>> GetVistas() const;

    // Toolbar
    void CreateToolBarMultipanel();
    void IniciaToolBarMultipanel();
    void SetLupas(bool automatica, bool alPulsar);
    void SetSceneScale(double escala);
    void RedimAllPanels(double ancho, double alto);

    const ZCMapObjeto* m_objeto = nullptr; ///< that each panel shows
    QTimer m_reparte;                      ///< runs when records have to be divided among panels
    int m_msEntreRepartos = 500;           ///< longer where that takes long
    bool m_porRepartir = false;
    zdir m_sigue = 0; ///< the user has changed it, and stays on it
    int m_columnas = 1;
    QGraphicsView* m_vista;
    QGraphicsScene* m_escena;
    std::vector<Panel> m_paneles;
    bool m_sinLeer = false; ///< something could not be read that says which panels there are
    int m_activo = -1;
    double m_escala = 1;
    QSizeF m_tamano; ///< of each panel
    QTimer m_llena;

    QAction* m_lupa = nullptr;
    QComboBox* m_zoom = nullptr;
    QSlider* m_ancho = nullptr;
    QSlider* m_alto = nullptr;
};
