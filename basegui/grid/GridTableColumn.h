#pragma once

#include "basegui/grid/GridTypes.h"

#include <QIcon>
#include <QPointer>

class QAbstractItemDelegate;

namespace Qtitan {

class GridTableView;

/// What columns and bands share.
class GridColumnBase
{
public:
    virtual ~GridColumnBase() = default;
    /// The place of a column in the model.
    int index() const { return m_indice; }
    int width() const { return m_ancho; }
    void setWidth(int ancho);
    Qt::Alignment textAlignment() const { return m_alineamiento; }
    void setTextAlignment(Qt::Alignment);
    Qt::TextElideMode textElideMode() const { return m_elipsis; }
    void setTextElideMode(Qt::TextElideMode);
    const QIcon& icon() const { return m_icono; }
    void setIcon(const QIcon&);
    int iconApperance() const { return m_aspecto; }
    void setIconApperance(int);
    /// The name by which a saved arrangement knows the column again.
    void SetNombre(const QByteArray& nombre) { m_nombre = nombre; }
    const QByteArray& GetNombre() const { return m_nombre; }

protected:
    GridColumnBase(GridTableView& vista, int indice, int ancho) : m_vista(vista), m_indice(indice), m_ancho(ancho) {}
    Q_DISABLE_COPY(GridColumnBase)

    GridTableView& m_vista;

private:
    int m_indice, m_ancho;
    Qt::Alignment m_alineamiento = Qt::AlignVCenter | Qt::AlignLeft;
    Qt::TextElideMode m_elipsis = Qt::ElideRight;
    QIcon m_icono;
    int m_aspecto = IconNone;
    QByteArray m_nombre;
};

/// A title over some columns, or over other bands.
class GridTableBand : public GridColumnBase
{
public:
    GridTableBand(GridTableView& vista, int indice, const QString& titulo);
    const QString& title() const { return m_titulo; }
    int bandIndex() const { return m_madre; }
    /// The band above; -1 for none.
    void setBandIndex(int madre);

private:
    QString m_titulo;
    int m_madre = -1;
};

/// How the cells of a column are edited.
class GridDelegateAdapterEditorRepository
{
public:
    explicit GridDelegateAdapterEditorRepository(GridTableView& vista, int columna) : m_vista(vista), m_columna(columna)
    {
    }
    ~GridDelegateAdapterEditorRepository();
    int editorActivationPolicy() const { return m_activacion; }
    void setEditorActivationPolicy(int activacion) { m_activacion = activacion; }
    bool autoSelect() const { return m_seleccionaTodo; }
    void setAutoSelect(bool todo) { m_seleccionaTodo = todo; }
    QAbstractItemDelegate* delegate() const { return m_delegado; }
    /// It paints and edits the cells of a column of editor type 13, and lives as long as the column.
    void setDelegate(QAbstractItemDelegate*);

private:
    Q_DISABLE_COPY(GridDelegateAdapterEditorRepository)
    GridTableView& m_vista;
    int m_columna;
    int m_activacion = DefaultActivation;
    bool m_seleccionaTodo = true;
    QPointer<QAbstractItemDelegate> m_delegado;
};

class GridTableColumn : public GridColumnBase
{
public:
    GridTableColumn(GridTableView& vista, int indice);
    int fixedKind() const { return m_fija; }
    void setFixedKind(int);
    int groupIndex() const { return m_grupo; }
    /// -1: the rows are not grouped by it.
    void setGroupIndex(int);
    int footerSummary() const { return m_sumaPie; }
    void setFooterSummary(int);
    int defaultGroupSummary() const { return m_sumaGrupo; }
    void setDefaultGroupSummary(int);
    int supportedSummaryTypes() const { return m_sumas; }
    /// The kinds of sums that the user can choose.
    void setSupportedSummaryTypes(int mascara) { m_sumas = mascara; }
    int editorType() const { return m_editor; }
    void setEditorType(int);
    GridDelegateAdapterEditorRepository* editorRepository() { return &m_repositorio; }
    int bandIndex() const { return m_banda; }
    void setBandIndex(int);
    // The lines of a record on which it stands, inside its band.
    int rowIndex() const { return m_linea; }
    void setRowIndex(int);
    int rowSpan() const { return m_lineas; }
    void setRowSpan(int);

private:
    int m_fija = FixedNone, m_grupo = -1;
    int m_sumaPie = SummaryNone, m_sumaGrupo = SummaryNone, m_sumas = SummaryAll;
    int m_editor = EditorAuto;
    int m_banda = -1, m_linea = 0, m_lineas = 1;
    GridDelegateAdapterEditorRepository m_repositorio;
};

} // namespace Qtitan
