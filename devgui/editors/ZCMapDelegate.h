#pragma once

#include "basegui/models/ZCItemDelegate.h"
#include "core/model/emi.h"

class QComboBox;
class ZCEnumList;
class ZCMapCaja;
class ZCMapModel;
class ZCMapObjeto;
class ZCModelIndexSource;

/// Edits in place what any `ZCMapModel` shows: it asks the model which property of which object a cell holds, and makes
/// the editor that fits its type. An editor in which nothing was changed writes nothing, even if it cannot show the
/// value.
class ZCMapDelegate : public ZCItemDelegate
{
    Q_OBJECT
public:
    using ZCItemDelegate::ZCItemDelegate;

    /// Up and Down go to the view, which moves to the next row, and not to the editor.
    bool bFiltraFlechas = true;

    bool eventFilter(QObject*, QEvent*) override;
    void paint(QPainter*, const QStyleOptionViewItem&, const QModelIndex&) const override;
    QWidget* createEditor(QWidget* parent, const QStyleOptionViewItem&, const QModelIndex&) const override;
    void setEditorData(QWidget*, const QModelIndex&) const override;
    void setModelData(QWidget*, QAbstractItemModel*, const QModelIndex&) const override;

    /// What is typed in an editor is given up: the next loading shows the stored value.
    static void OlvidaTecleado(QWidget* editor);

    /// `ppFocus` receives the widget that the keys go to.
    virtual QWidget* CreaEditor(QWidget* parent, const QStyleOptionViewItem&, const QModelIndex&,
                                QWidget** ppFocus) const;
    QWidget* CreaEditor(EPropiedadComun, QWidget* parent, const QStyleOptionViewItem&, const QModelIndex&,
                        QWidget** ppFocus) const;
    QWidget* CreaEditor(EMITipoDeDato, QWidget* parent, const QStyleOptionViewItem&, const QModelIndex&,
                        QWidget** ppFocus) const;

    // One editor each, with its signals connected.
    QWidget* creaComboBox(QWidget* parent, QWidget** ppFocus) const;
    QWidget* creaComboTree(QWidget* parent, QWidget** ppFocus) const;
    QWidget* creaLineEdit(QWidget* parent, QWidget** ppFocus) const;
    QWidget* creaSpinBox(QWidget* parent, QWidget** ppFocus) const;
    QWidget* creaDoubleSpinBox(QWidget* parent, QWidget** ppFocus) const;
    QWidget* creaEditBrowserIdiomas(QWidget* parent, QWidget** ppFocus) const;
    QWidget* creaEditorEstilos(QWidget* parent, QWidget** ppFocus) const;
    QWidget* creaEditBrowserStringList(QWidget* parent, QWidget** ppFocus) const;
    QWidget* creaEditBrowserColor(QWidget* parent, QWidget** ppFocus) const;
    QWidget* creaEditBrowserFont(QWidget* parent, QWidget** ppFocus, const ZCMapCaja*) const;
    QWidget* creaEditBrowserFormula(QWidget* parent, QWidget** ppFocus) const;
    QWidget* creaEditBrowserFormulaSinFichasExtension(QWidget* parent, QWidget** ppFocus) const;
    QWidget* creaEditBrowserFormulaList(QWidget* parent, QWidget** ppFocus) const;
    QWidget* creaEditBrowserFormulaIdentificadorList(QWidget* parent, QWidget** ppFocus) const;
    QWidget* creaEditBrowserScriptFilePath(QWidget* parent, QWidget** ppFocus, const ZCMapCaja*) const;
    QWidget* creaEditBrowserIdCompuestoControl(QWidget* parent, QWidget** ppFocus, bool columnas) const;
    QWidget* creaEditBrowserPlataformaSO(QWidget* parent, QWidget** ppFocus) const;
    QWidget* creaEditBrowserSerialPort(QWidget* parent, QWidget** ppFocus, bool posix) const;
    QWidget* creaEditBrowserFile(QWidget* parent, QWidget** ppFocus) const;
    QWidget* creaEditBrowserDir(QWidget* parent, QWidget** ppFocus) const;

    // Loading and reading. The index is that of the source model.
    void SetEditorData(EPropiedadComun, const QVariant&, QWidget*, const QModelIndex&) const;
    void SetEditorData(EMITipoDeDato, const QVariant&, QWidget*, const QModelIndex&) const;
    /// Invalid when nothing has been chosen.
    void GetEditorData(EPropiedadComun, QWidget*, QVariant&) const;
    void GetEditorData(EMITipoDeDato, QWidget*, QVariant&) const;
    void SetEditorDataComboEnum(QWidget*, const QModelIndex&, const QVariant&) const;
    void SetEditorDataComboString(QWidget*, const QModelIndex&, const QVariant&) const;
    void SetEditorDataComboEstilos(QWidget*, const QModelIndex&, const QVariant&) const;
    void SetEditorDataComboFieldTree(QWidget*, const QModelIndex&, const QVariant&, bool ninguno,
                                     unsigned int filtro) const;
    void SetEditorDataTablaAsociada(QWidget*, const QModelIndex&, const QVariant&) const;
    void SetEditorDataIdentificador(QWidget*, const QModelIndex&, const QVariant&) const;
    void SetEditorDataComboTree(QWidget*, const QModelIndex&, const QVariant&) const;
    void SetEditorDataColor(QWidget*, const QModelIndex&, const QVariant&) const;
    void SetEditorDataFormula(QWidget*, const QModelIndex&, const QVariant&) const;
    void SetEditorDataFormulaList(QWidget*, const QModelIndex&, const QVariant&) const;
    void SetEditorDataFormulaIdentificadorList(QWidget*, const QModelIndex&, const QVariant&) const;
    void SetEditorDataIdCompuestoControl(QWidget*, const QModelIndex&, const QVariant&) const;

    /// Whether an edit changes nothing.
    bool SonDatosIguales(const QVariant& guardado, const QVariant& editado, EPropiedadComun) const;
    bool SonDatosIguales(const QVariant& guardado, const QVariant& editado, EMITipoDeDato) const;

    // Values as the parameters of instructions keep them.
    static QVariant StringVariableToVariant(const QString&, EMITipoDeDato);
    static QString VariantToStringVariable(const QVariant&, EMITipoDeDato);

    /// The objects of a kind that an object's box sees, with full descriptor and reference.
    static void GetAllDescAndIdObjetos(const ZCMapObjeto*, EMITipoMapObjeto, ZCEnumList&);
    /// Null for a model of another kind.
    static const ZCMapModel* GetMapModel(const ZCModelIndexSource&);

    void PintaEditBrowserColor(QPainter*, const QStyleOptionViewItem&, const QModelIndex&) const;

public slots:
    /// Without a widget, for that of the sender.
    void emitCommitData(QWidget* pWidget = nullptr);

private:
    template<class E, class... A>
    E* CreaBrowser(QWidget* parent, QWidget** ppFocus, bool alTerminar, A... argumentos) const;
};
