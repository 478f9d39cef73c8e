#pragma once

#include "devgui/designers/canvas/ZCContenedorControles.h"
#include "devgui/widgets/formularios/ZCMapFormularioControles.h"

#include <QVector>

/// A form as it is drawn, previewed, or shown on a page of another form.
class ZCFormulario : public ZCContenedorControles
{
    Q_OBJECT
public:
    using ZCContenedorControles::ZCContenedorControles;

    void SetMapObjetoContenedor(ZCMapObjeto*) override;
    /// Shows a form inside another one, laid out. In a form that is being drawn its controls are made when they are
    /// first seen, as forms within forms multiply.
    void SetPagina(ZCMapObjeto* formulario);
    ZCCtrlBase* CreaControl(ZCMapObjeto* control, QWidget* padre) override;
    ZCMapObjeto* NewMapControl(int tipo, int subtipo, const QRect* rect) override;

    /// Brings the layout marks up to date.
    void RecalculaLayouts();
    /// The far edges of rows and columns, from the corner of the layout. False, with both as they were, for what is no
    /// grid.
    bool CalculaGridLayout(const ZCMapObjeto* layout, QVector<int>& filas, QVector<int>& columnas);
    /// Lays the widgets out as the client does. False for a form whose controls stay where they are.
    bool AplicaLayouts();

    QSize sizeHint() const override;
    void setVisible(bool) override;

public slots:
    void OnControlesChanged() override;

protected:
    void paintEvent(QPaintEvent*) override;
    void resizeEvent(QResizeEvent*) override;
    void showEvent(QShowEvent*) override;
    QColor GetColorGrid() const override;

private:
    QWidget* CreaWidget(ZCMapObjeto* control, QWidget* padre) const;
    bool EstaDentroDeSiMismo() const;
    void MuestraErrorInclusion();
    void HazPagina();

    ZCMapFormularioControles::Jerarquia m_jerarquia;
    QVector<int> m_filas;
    QVector<int> m_columnas;
    QPointer<QWidget> m_error;
    bool m_esPagina = false;
    bool m_paginaPendiente = false;
};
