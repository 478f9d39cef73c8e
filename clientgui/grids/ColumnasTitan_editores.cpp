/*
 * Chooses the editor of each column of an advanced grid and the summaries that it offers.
 * InitEditorColumnaTitan is the way in: it finds the field behind the column's formula and goes
 * one way for a field of the table itself and another for one reached over links. Both end in the
 * small functions that install one delegate each, or in a plain editor type of the component. The
 * result travels back as a bool that tells the caller whether to set up how the editor opens, so
 * false does not mean that no editor was set.
 */
#include "clientgui/grids/ColumnasTitan.h"

#include "basegui/grid/GridTableView.h"
#include "clientgui/grids/ZCPVControlTitanGrid.h"
#include "clientgui/grids/delegates/ZCTitanGridDelegateBarraProgreso.h"
#include "clientgui/grids/delegates/ZCTitanGridDelegateComboBoxMaestro.h"
#include "clientgui/grids/delegates/ZCTitanGridDelegateComboBoxMaestroEstatica.h"
#include "clientgui/grids/delegates/ZCTitanGridDelegateDoubleSpinBox.h"
#include "clientgui/grids/delegates/ZCTitanGridDelegateEditMaestro.h"
#include "clientgui/grids/delegates/ZCTitanGridDelegateManometro.h"
#include "clientgui/grids/delegates/ZCTitanGridDelegateReloj.h"
#include "clientgui/grids/delegates/ZCTitanGridDelegateSlider.h"
#include "clientgui/grids/delegates/ZCTitanGridDelegateVistaDatos.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "core/kinds/Campo.h"
#include "core/kinds/TablaEstructura.h"
#include "core/kinds/TitanCol.h"

using namespace Qtitan;

// The editors of the columns.

static constexpr int sumasSinTotal = SummaryMinimum | SummaryMaximum | SummaryCount;

// The delegates with an editor of their own are installed through here, so the type EditorDelegate
// later tells InitEditorColumnaTitan not to put another in their place.
static void PonDelegadoTitan(GridTableColumn* columna, QAbstractItemDelegate* delegado)
{
    columna->setEditorType(EditorDelegate);
    columna->editorRepository()->setDelegate(delegado);
}

void InitEditorColumna_Numerico(GridTableColumn* columna, const QFont& fuente, int decimales, double minimo,
                                double maximo)
{
    // The alignment is read from the column at this moment, so the column must have it before its
    // editor is chosen.
    PonDelegadoTitan(columna,
                     new ZCTitanGridDelegateDoubleSpinBox(columna->textAlignment(), fuente, decimales, minimo, maximo));
    columna->setSupportedSummaryTypes(SummaryAll);
}

void InitEditorColumna_EditMaestro(GridTableColumn* columna)
{
    PonDelegadoTitan(columna, new ZCTitanGridDelegateEditMaestro);
}

void InitEditorColumna_ComboBoxMaestro(GridTableColumn* columna)
{
    PonDelegadoTitan(columna, new ZCTitanGridDelegateComboBoxMaestro);
}

void InitEditorColumna_ComboBoxMaestroEstatica(GridTableColumn* columna)
{
    PonDelegadoTitan(columna, new ZCTitanGridDelegateComboBoxMaestroEstatica);
}

void InitEditorColumna_Manometro(GridTableColumn* columna, const QFont& fuente, double minimo, double maximo,
                                 double nominal, double critico)
{
    PonDelegadoTitan(
        columna, new ZCTitanGridDelegateManometro(columna->textAlignment(), fuente, minimo, maximo, nominal, critico));
    columna->setSupportedSummaryTypes(SummaryAll);
}

void InitEditorColumna_Reloj(GridTableColumn* columna, const QFont& fuente)
{
    PonDelegadoTitan(columna, new ZCTitanGridDelegateReloj(columna->textAlignment(), fuente));
    // Minimum, maximum and count are offered, but no total, as adding up times of day would mean
    // nothing.
    columna->setSupportedSummaryTypes(sumasSinTotal);
}

void InitEditorColumna_BarraProgreso(GridTableColumn* columna, const QFont& fuente, double minimo, double maximo)
{
    PonDelegadoTitan(columna, new ZCTitanGridDelegateBarraProgreso(columna->textAlignment(), fuente, minimo, maximo));
    columna->setSupportedSummaryTypes(SummaryAll);
}

void InitEditorColumna_Slider(GridTableColumn* columna, const QFont& fuente, int minimo, int maximo)
{
    PonDelegadoTitan(columna, new ZCTitanGridDelegateSlider(columna->textAlignment(), fuente, minimo, maximo));
    columna->setSupportedSummaryTypes(SummaryAll);
}

void InitEditorColumna_VistaDatos(GridTableColumn* columna, const ZCMapObjeto* objeto, ZCPVControlTitanGrid* vista)
{
    PonDelegadoTitan(columna, new ZCTitanGridDelegateVistaDatos(objeto, vista));
    columna->setSupportedSummaryTypes(SummaryAll);
}

int ConvertirEditorZintraToQtitan(int editor)
{
    // Relies on both enumerations keeping the same order one step apart: a value of 5 in this
    // range becomes type 4 of the component. A value inserted in just one of them would shift the
    // editors after it.
    if (editor >= edtAuto && editor <= edtComboBoxPicture)
        return editor - 1;
    // The second range is drawn by delegates; whatever lies in neither range is left to the
    // component.
    return editor >= edtManometro && editor <= edtSlider ? EditorDelegate : EditorAuto;
}

void InitDefaultEditorColumnaParaCampo(GridTableColumn* columna, const QFont& fuente, const ZCMapObjeto* campo,
                                       int final)
{
    // The formula then ends in something other than the field's value, such as the name or icon of
    // a linked record, so the field's type says nothing about the editor.
    if (final)
        return;
    // Must come before the switch: a link of numeric type would otherwise get a spin box and a
    // total of its codes.
    if (GetTipoCampoPuntero(campo) != cpNinguno) { // digits are the code of a record there
        columna->setEditorType(EditorString);
        columna->setSupportedSummaryTypes(sumasSinTotal);
        return;
    }
    const EMITipoCampo tipo = GetTipoCampo(campo);
    switch (tipo) {
    case tcNumerico:
    case tcFormulaNumerica: {
        double minimo = 0, maximo = 0;
        GetRangosMinimoMaximoCampo(campo, minimo, maximo);
        InitEditorColumna_Numerico(columna, fuente, GetDecimalesCampo(campo), minimo, maximo);
        break;
    }
    case tcBooleano: columna->setEditorType(EditorCheckBox); break;
    case tcFecha:
    case tcFormulaFecha: columna->setEditorType(EditorDate); break;
    case tcTiempo:
    case tcFormulaTiempo: columna->setEditorType(EditorDateTime); break;
    case tcHora: columna->setEditorType(EditorTime); break;
    case tcObjeto:
        // Objects of other kinds keep the editor type that the column already had.
        if (GetTipoCampoObjeto(campo) == coDibujo)
            columna->setEditorType(EditorPicture);
        else if (GetTipoCampoObjeto(campo) == coTexto || GetTipoCampoObjeto(campo) == coTextoEnriquecido)
            columna->setEditorType(EditorMemo);
        break;
    default:
        if (EsCampoAlfabetico(tipo)) {
            columna->setEditorType(EditorString);
            columna->setSupportedSummaryTypes(sumasSinTotal);
        }
        break;
    }
}

/// For a field of the table itself.
static bool InitEditorDeCampoPropio(GridTableColumn* columna, const ZCMapObjeto* objeto, const ZCMapObjeto* campo)
{
    const QFont fuente = GetFuenteCuerpoTitanCol(objeto).getFont();
    const EMIEditorTitalCol editor = GetEditorTitanCol(objeto);
    double minimo = 0, maximo = 0;
    GetRangosMinimoMaximoCampo(campo, minimo, maximo);
    switch (editor) {
    case edtNinguno:
    // Both get the editor that fits the field and differ in the result: with edtNinguno it is
    // false, so the caller sets neither EditorCampoTitan nor the activation.
    case edtAuto: InitDefaultEditorColumnaParaCampo(columna, fuente, campo, 0); return editor == edtAuto;
    case edtManometro:
        // The column's limits replace the field's as a pair, as soon as one of them is not 0: a
        // maximum of 50 alone gives 0 to 50. With 0 and 0 the field's range stays.
        if (GetMinimoTitanCol(objeto) != 0 || GetMaximoTitanCol(objeto) != 0) {
            minimo = GetMinimoTitanCol(objeto);
            maximo = GetMaximoTitanCol(objeto);
        }
        InitEditorColumna_Manometro(columna, fuente, minimo, maximo, GetValorNominalTitanCol(objeto),
                                    GetValorCriticoTitanCol(objeto));
        return true;
    case edtReloj: InitEditorColumna_Reloj(columna, fuente); return true;
    case edtBarraDeProgreso: InitEditorColumna_BarraProgreso(columna, fuente, minimo, maximo); return true;
    // The slider takes whole numbers, and the conversion cuts towards zero: 0.5 to 9.9 becomes 0
    // to 9.
    case edtSlider: InitEditorColumna_Slider(columna, fuente, int(minimo), int(maximo)); return true;
    default: columna->setEditorType(ConvertirEditorZintraToQtitan(editor)); return true;
    }
}

/// For one that is reached over links.
static bool InitEditorDeEnlace(GridTableColumn* columna, const ZCMapObjeto* objeto, const ZCMapObjeto* campo, int final,
                               int partes)
{
    // Names for the values of final, as GetCampoFormula gives them: 0, 1 and 2.
    enum { Propio, Nombre, Icono };
    const EMIEditorTitalCol editor = GetEditorTitanCol(objeto);
    // For the name of a linked record, an editor other than these three leaves the column as it
    // was and returns false.
    if (final == Nombre) {
        if (editor == edtComboBox)
            InitEditorColumna_ComboBoxMaestroEstatica(columna);
        else if (editor == edtAuto || editor == edtString)
            InitEditorColumna_EditMaestro(columna);
        else
            return false;
        return true;
    }
    if (final == Icono) {
        if (editor == edtAuto || editor == edtPicture)
            columna->setEditorType(EditorPicture);
        else if (editor == edtComboBoxPicture)
            columna->setEditorType(EditorPictureChoice);
        else
            return false;
        return true;
    }
    // Only text one link away goes on to the editors below. A number in A.B gets the editor of its
    // type and returns true; any field in A.B.C gets it too but returns false, so its opening is
    // not set up here.
    if (partes != 2 || !EsCampoAlfabetico(GetTipoCampo(campo))) {
        InitDefaultEditorColumnaParaCampo(columna, GetFuenteCuerpoTitanCol(objeto).getFont(), campo, final);
        return partes == 2;
    }
    if (editor == edtAuto)
        InitEditorColumna_EditMaestro(columna);
    else if (editor == edtComboBox)
        InitEditorColumna_ComboBoxMaestro(columna);
    else
        return false;
    return true;
}

bool InitEditorColumnaTitan(GridTableColumn* columna, const ZCMapObjeto* objeto, ZCPVControlTitanGrid& vista)
{
    // Comes first because a data view needs no field: it would be lost at the test for one below.
    if (GetEditorTitanCol(objeto) == edtVistaDeDatos) {
        InitEditorColumna_VistaDatos(columna, objeto, &vista);
        return true;
    }
    const ZCFormula& cuerpo = GetContenidoCuerpoTitanCol(objeto);
    int final = 0;
    const ZCMapObjeto* campo = GetCampoFormula(cuerpo, vista.GetLista()->GetTabla(), final);
    // A formula that leads to no field, such as a calculation, keeps the component's editor.
    if (!campo)
        return false;
    // Counts the steps of the path by its dots: A is 1, a field of the table itself, and A.B is 2,
    // a field over one link.
    const int partes = cuerpo.GetTextoCompacto().count(QLatin1Char('.')) + 1;
    const bool abre = partes == 1 ? InitEditorDeCampoPropio(columna, objeto, campo)
                                  : InitEditorDeEnlace(columna, objeto, campo, final, partes);
    // The component chooses among the values of a column; all other fields have editors of their own.
    const int tipo = columna->editorType();
    // Looks at the type that the calls above have left in the column, so it must follow them.
    // Replacing the delegate of an EditorDelegate column would lose its gauge, clock or spin box.
    if (abre && tipo != EditorDelegate && tipo != EditorComboBox && tipo != EditorTable)
        columna->editorRepository()->setDelegate(new EditorCampoTitan);
    return abre;
}
