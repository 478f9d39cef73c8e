#pragma once

#include "basegui/display/ZCSplitter.h"
#include "core/model/ZCMapObjeto.h"

#include <QPointer>

class QUndoStack;
class ZCTrackerContenedor;
class ZCWidgetReglaInforme;
class ZCWidgetSeccionInforme;

/// The sections of a report, one below the other. Handles change their sizes, one undo step each. One section is
/// current: it has the selection, and the ruler at the top measures it.
class ZCSplitterInforme : public ZCSplitter
{
    Q_OBJECT
public:
    /// The size is that of the empty panes at the right and at the end.
    ZCSplitterInforme(const QSize&, QUndoStack*, QWidget* padre);

    /// Shows a report, or what has become of it: the current section and what is selected in it are found again by
    /// their identifiers. With null, as before an undo, everything is let go of.
    void SetMapInforme(ZCMapObjeto*);
    /// Lays all sections out; `completa` makes their controls anew, too.
    void ActualizaSeccionesSplitter(bool completa);

    void SelectMapObjeto(ZCMapObjeto*);
    /// The widget of a section, or of the section that has a control.
    ZCWidgetSeccionInforme* BuscaWidgetSeccionInforme(const ZCMapObjeto*) const;
    bool ContieneMapControl(const ZCMapObjeto*) const;
    void ActualizaMapControl(const ZCMapObjeto*);
    const QList<ZCWidgetSeccionInforme*>& GetSecciones() const { return m_secciones; }
    /// Null when the report itself is selected.
    ZCWidgetSeccionInforme* GetSeccionActual() const { return m_actual; }
    ZCTrackerContenedor* GetTrackerActual() const;
    QList<ZCTrackerContenedor*> GetTrackers() const;
    ZCWidgetReglaInforme* GetReglaArriba() const;

    void SetOperacionNinguna();
    void SetOperacionNewControl(int tipo);

signals:
    /// A section has got a canvas.
    void TrackerCreado(ZCTrackerContenedor* pTracker);
    void OperacionChanged(int nOperacionActual);
    void SeleccionChanged(ZCMapObjeto* pMapObjeto);
    void MapControlPosicionChanged(ZCMapObjeto* pMapObjeto);
    void MapControlGeometriaChanged(ZCMapObjeto* pMapObjeto);
    void MapControlAdded(ZCMapObjeto* pMapControl);
    void MapControlPreDeleted(const ZCMapObjeto* pMO);
    void MapControlDeleted(const ZCMapObjeto* pMOPadre);
    void MapContenedorGeometryChanged(ZCMapObjeto* pMapObjeto);

public slots:
    void OnOperacionChanged(int nOperacion);
    void OnMapContenedorGeometryChanged(ZCMapObjeto* pMapObjeto);
    void OnChangeSelection(ZCMapObjeto* pMapObjeto);

protected:
    void mousePressEvent(QMouseEvent*) override;
    void focusInEvent(QFocusEvent*) override;
    void OnSplitterMoved(int pos, int index) override;

private:
    bool NecesitaLimpiarSplitter() const;
    void LimpiaSplitter();
    void CreaSeccionesSplitter();
    void ConectaSeccion(ZCWidgetSeccionInforme*);
    /// A handle of the section has moved.
    void RedimensionaSeccion(ZCWidgetSeccionInforme*);
    int CalculaAnchoMin(const ZCMapObjeto* seccion) const;

    QPointer<ZCMapObjeto> m_informe;
    QSize m_size;
    QUndoStack* m_undoStack;
    QList<ZCWidgetSeccionInforme*> m_secciones;
    ZCWidgetSeccionInforme* m_actual = nullptr;
    QPointer<QWidget> m_relleno;
    bool m_cambiaOperacion = false;
    bool m_cambiaGeometria = false;
};
