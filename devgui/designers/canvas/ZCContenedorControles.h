#pragma once

#include "core/model/ZCMapObjeto.h"

#include <QList>
#include <QPointer>
#include <QUndoStack>
#include <QWidget>

class ZCCtrlBase;

/// The surface on which the controls of a form or of a report section are drawn, each as the widget that people will
/// see. It owns a wrapper for each control and makes no undo steps: whoever gets the user's event opens one.
class ZCContenedorControles : public QWidget
{
    Q_OBJECT
public:
    enum EModo {
        modoDiseno = 0,
        modoPrevio = 1, ///< pages, previews: it never writes
        modoLayout = 2  ///< while layouts are applied
    };
    /// What goes with the type of a new control.
    enum ESubtipoControl {
        subtipoNinguno = 0,
        subtipoLayoutHorizontal,
        subtipoLayoutVertical,
        subtipoLayoutGrid,
        subtipoEspaciadorFijo,
        subtipoEspaciadorExpandible
    };

    explicit ZCContenedorControles(QWidget* padre, EModo modo = modoDiseno);
    ~ZCContenedorControles() override;

    /// Builds everything anew. Null lets go of all objects.
    virtual void SetMapObjetoContenedor(ZCMapObjeto*);
    virtual ZCCtrlBase* CreaControl(ZCMapObjeto* control, QWidget* padre) = 0;
    virtual ZCMapObjeto* NewMapControl(int tipo, int subtipo, const QRect* rect) = 0;

    ZCMapObjeto* GetMapObjeto() const { return m_objeto; }
    const QList<ZCCtrlBase*>& GetControles() const { return m_controles; }
    EModo GetModo() const { return m_modo; }
    void SetModo(EModo modo) { m_modo = modo; }
    QUndoStack* GetUndoStack() const { return m_undoStack; }
    void SetUndoStack(QUndoStack* pila) { m_undoStack = pila; }
    bool IsGridEnabled() const { return m_grid; }
    void SetGridEnabled(bool);
    /// Whether a new size is written into the object. Only a canvas in design mode ever does.
    bool IsEscribeGeometria() const { return m_escribeGeometria; }
    void SetEscribeGeometria(bool escribe) { m_escribeGeometria = escribe; }

    void CreaControles(EMITipoMapObjeto kind);
    void CreaControles();
    void DeleteAllControles();
    /// The caller owns it from then on.
    void RemoveControl(ZCCtrlBase*);
    /// A new object with its wrapper, in its natural size.
    ZCCtrlBase* CreaNewControl(const QPoint&, int tipo, int subtipo);
    /// In a rectangle, which takes the natural size when it is too small.
    ZCCtrlBase* CreaNewControl(QRect&, int tipo, int subtipo);

    /// The smallest canvas that shows all controls.
    QSize CalculaSizeMin() const;
    QSize CompruebaSizeMinControl(const QSize&) const;
    bool EsMenorSizeMinControl(const QSize&) const;

public slots:
    /// After any change of the controls, once for each action.
    virtual void OnControlesChanged();

signals:
    void GeometryChanged(QRect rectContenedor);

protected:
    void paintEvent(QPaintEvent*) override;
    /// The colour of the grid's dots, seen on the canvas's own.
    virtual QColor GetColorGrid() const;
    /// The canvas has another size, and its object may be told.
    bool EscribeAhora() const;

    QList<ZCCtrlBase*> m_controles;

private:
    ZCCtrlBase* CreaNewControl(QRect& rect, bool punto, int tipo, int subtipo);

    EModo m_modo;
    QPointer<ZCMapObjeto> m_objeto;
    QPointer<QUndoStack> m_undoStack;
    bool m_escribeGeometria = true;
    bool m_grid = false;
};
