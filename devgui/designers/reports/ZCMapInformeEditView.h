/*
 * Declares an editing view that joins a section splitter, a scroll area and a group of palette
 * actions. It plugs into ZCMapObjetoEditView by overriding the selection, clipboard, update and
 * input hooks. Its protected slots have the same parameters as the signals ZCSplitterInforme emits
 * for operations and selections.
 */
#pragma once

#include "devgui/editors/ZCMapObjetoEditView.h"

// Only pointers to these classes are used here, so a source file that calls their members must
// include their headers.
class AccionesMaquetar;
class QActionGroup;
class QScrollArea;
class ZCSplitterInforme;

/// The designer of a report: its sections with what they print, drawn as on paper, and a palette of new controls.
class ZCMapInformeEditView : public ZCMapObjetoEditView
{
    Q_OBJECT
public:
    explicit ZCMapInformeEditView(ZCMapObjeto* informe, QWidget* parent = nullptr,
                                  Qt::WindowFlags flags = Qt::WindowFlags());

    ~ZCMapInformeEditView() override;

    ZCSplitterInforme* GetSplitter() const { return m_splitter; }

    void SelectMapObjeto(ZCMapObjeto*) override;
    ZCMapObjeto* GetMapObjetoElegido() const override;
    void Reset() override;
    void Cortar() override;
    void Copiar() const override;
    void Pegar(bool adaptar) override;
    bool IsCopiarEnabled() const override;
    bool IsPegarEnabled() const override;
    void OnUpdateView(ZCView* sender, int code, void* a1, void* a2, void* a3, void* a4, void* a5, void* a6) override;
    void OnUpdateViewMOModificado(const ZCMapObjeto*, int propiedad, EPropiedadComun) override;
    void OnUpdateViewMOOrdenFisicoModificado(const ZCMapObjeto*) override;

public slots:
    void OnControlNuevo(QAction* pAction);

protected slots:
    // The splitter's OperacionChanged carries the same int; it tells operacionNinguna once, after
    // the mode has ended in all sections.
    void OnOperacionChanged(int nOperacion);
    // The object may be a control, a section or the report itself, which the splitter sends when
    // the user presses beside the sections.
    void OnSeleccionChanged(ZCMapObjeto* pMapObjeto);

protected:
    void focusInEvent(QFocusEvent*) override;
    void keyPressEvent(QKeyEvent*) override;

private:
    void CreaPaleta();
    void ConectaAvisos();
    /// Tells others of a change of these properties, one notice for each.
    void Anuncia(ZCMapObjeto*, std::initializer_list<int> propiedades);
    QList<ZCMapObjeto*> GetElegidos() const;

    AccionesMaquetar* m_maquetar;
    ZCSplitterInforme* m_splitter;
    QScrollArea* m_area;
    QActionGroup* m_nuevos;
    QAction* m_ninguno;
};
