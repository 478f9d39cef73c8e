/*
 * Asks the user in dialogs for what a list command needs and then has the list processor carry it
 * out. Filtering and modifying under a condition share the loop that asks for a formula, the
 * filter behind it and the notice for an empty result. Leaving the first dialog returns false
 * before the list is touched. Modifying under a condition filters first and asks for the new
 * content afterwards, so leaving at that point also returns false, but with the list already
 * reduced.
 */
#include "clientgui/lists/ListaComandos.h"

#include "clientgui/runner/OrdenesDeLista.h"
#include "clientgui/session/records/ValorTecleado.h"
#include "core/formula/RutaFormula.h"
#include "core/kinds/Comun.h"
#include "core/kinds/LoEscrito.h"
#include "core/model/ZCFormula.h"
#include "core/model/ZCMapObjeto.h"
#include "core/process/CalculaOFalla.h"
#include "core/process/ZCProcesadorLista.h"
#include "core/values/ZCGestorMensajes.h"
#include "devgui/formula/ZCEditorFormulasDlg.h"
#include "devgui/pickers/ZCDlgCamposTree.h"
#include "devgui/pickers/ZCDlgSubObjetos.h"
#include "devgui/pickers/ZCSubObjetosModel.h"

#include <QCoreApplication>
#include <QInputDialog>
#include <QLocale>
#include <QMessageBox>

/// Found by those who collect the texts to translate.
struct TextosListaComandos
{
    Q_DECLARE_TR_FUNCTIONS(ZCPVControlLista)
};

/// With what somebody compares who has written a value alone: a date of the table if it is one, or a name.
static QString GetCampoPara(const ZCDato& valor, const ZCMapObjeto* tabla)
{
    // "#ID" doubles as the mark that no name has been found yet: the first route that resolves
    // replaces it and later ones are passed over. The walk goes on all the same, because for a
    // date a later date field is still the better answer.
    QString nombre = QStringLiteral("#ID");
    for (const ZCMapObjeto* campo : GetSubObjetos(tabla, moCampo)) {
        const QString id = campo->GetIdentificador().GetTexto();
        if (GetTipoCampo(campo) == tcFecha && valor.GetFecha().isValid())
            return QLatin1Char('#') + id;
        // For a field CITY this tries "CITY" and "CITY.NAME". Just routes ending in NAME count, so
        // the field alone is taken when its own identifier ends that way, and otherwise the name
        // of the record it leads to.
        for (const QString& ruta : {id, id + QLatin1String(".NAME")})
            if (nombre == QLatin1String("#ID") && ruta.endsWith(QLatin1String("NAME")) &&
                ResuelveRuta(tabla, ruta).campo)
                nombre = QLatin1Char('#') + ruta;
    }
    return nombre;
}

/// Nothing written is no condition. The title says what it is for, and `despues` what is asked for behind it.
static bool PideCondicion(const ZCMapObjeto* tabla, const QString& titulo, QWidget* padre, ZCFormula& formula,
                          const QString& despues = {})
{
    ZCEditorFormulasDlg dialogo(padre);
    dialogo.SetOrigen(tabla, tabla);
    dialogo.setWindowTitle(titulo);
    while (dialogo.exec() == QDialog::Accepted) {
        dialogo.GetFormula(formula);
        const FormulaCompilada& f = formula.GetCompilada();
        // A lone literal such as 5 has the same value for every record, so it is refused and asked
        // for again. Whatever else was compiled passes, and an accepted but empty formula returns
        // false, which the callers treat like a cancelled dialog.
        if (f.pasos.size() != 1 || f.pasos.first().codigo != FormulaCompilada::literal)
            return !formula.isEmpty();
        SendMensajeError(TextosListaComandos::tr("«%1» no es una condición: valdría para todas las fichas, o para "
                                                 "ninguna. Diga con qué campo se compara, como en %2=%1")
                             .arg(formula.GetTexto().trimmed(), GetCampoPara(f.literales.first(), tabla)) +
                         despues);
        dialogo.setFocusToEditor();
    }
    return false;
}

static bool DiSiNinguna(const ZCProcesadorLista& lista)
{
    // Tells of an empty list and returns whether it is empty. Filtering ignores the answer,
    // modifying stops at it.
    const bool ninguna = !lista.GetTabladir().count();
    if (ninguna)
        DiQueFalta(TextosListaComandos::tr("Ninguna ficha cumple la condición."));
    return ninguna;
}

bool PideYFiltra(ZCProcesadorLista& lista, QWidget* padre)
{
    ZCFormula formula;
    const QString titulo = TextosListaComandos::tr("Condición: qué %1 se ven").arg(lista.GetTabla()->GetNombre());
    if (!PideCondicion(lista.GetTabla(), titulo, padre, formula) ||
        !FiltraOFalla(lista, formula, lista.GetTabla(), true, padre))
        return false;
    // The list has been filtered even if nothing is left in it, so the command still counts as
    // done.
    DiSiNinguna(lista);
    return true;
}

bool PideYOrdena(ZCProcesadorLista& lista, QWidget* padre)
{
    ZCDlgCamposTree dialogo(true, lista.GetTabla(), true, false, 0, FiltroObjetos::Dibujo, 0, 0, padre);
    dialogo.SetTitulo(TextosListaComandos::tr("Ordenar"), true);
    if (dialogo.exec() != QDialog::Accepted || dialogo.IdCampoSeleccionado.isEmpty() ||
        !lista.Ordenar(dialogo.IdCampoSeleccionado, true, padre))
        return false;
    // Descending order comes from turning round the list just sorted, so this has to follow
    // Ordenar.
    if (dialogo.InvertirOrden)
        lista.InvertirOrden();
    return true;
}

bool PideYModificaCampo(ZCProcesadorLista& lista, QWidget* padre, bool conCondicion)
{
    const ZCMapObjeto* tabla = lista.GetTabla();
    ZCDlgSubObjetos dialogo(tabla, moCampo, 0, FiltroObjetos::Formula | FiltroObjetos::Dibujo, 0, 0,
                            ZCSubObjetosModel::SoloNombre, padre);
    dialogo.SetTitulo(conCondicion ? TextosListaComandos::tr("Modificar campo si...")
                                   : TextosListaComandos::tr("Modificar campo"),
                      true);
    if (dialogo.exec() != QDialog::Accepted)
        return false;
    const ZCIdentificadorPrimario campo = dialogo.IdSubObjetoSeleccionado;
    const ZCMapObjeto* suyo = tabla->GetObjeto(moCampo, campo);
    if (const ZCMapObjeto* suma = GetTablaQueSumaCampo(suyo)) {
        // One value for all would take away what their records add up to, for good.
        SendMensajeError(TextosListaComandos::tr("«%1» es la suma de %2. Si no es correcta, corrija allí lo que suma.")
                             .arg(suyo->GetNombre(), suma->GetNombre()));
        return false;
    }
    ZCFormula condicion;
    if (conCondicion) {
        const QString titulo =
            TextosListaComandos::tr("Condición: en qué %1 cambia «%2»").arg(tabla->GetNombre(), suyo->GetNombre());
        // The filter runs before the content is asked for, so that the question can name how many
        // records will change: with 500 in the list and 12 that meet the condition, it says 12.
        // With none left there is nothing to ask.
        if (!PideCondicion(tabla, titulo, padre, condicion,
                           QLatin1String("\n\n") + TextosListaComandos::tr("El nuevo contenido se pide después.")) ||
            !FiltraOFalla(lista, condicion, tabla, true, padre) || DiSiNinguna(lista))
            return false;
    }

    const QString titulo = TextosListaComandos::tr("Modifica campo");
    const QString cuantas = QLocale().toString(lista.GetTabladir().count());
    const QString pregunta = TextosListaComandos::tr("Nuevo contenido de «%1» en %2 %3:")
                                 .arg(suyo->GetNombre(), cuantas, tabla->GetNombre());
    // Kept outside the loop, so that a refused text is offered again for correction instead of an
    // empty line.
    QString escrito;
    ZCDato valor;
    for (bool decidido = false; !decidido;) {
        bool sigue = false;
        escrito = QInputDialog::getText(padre, titulo, pregunta, QLineEdit::Normal, escrito, &sigue);
        if (!sigue)
            return false;
        // Set anew from the text in each round, so nothing of a refused attempt stays in the
        // value.
        valor = escrito;
        const QString motivo = HazValorParaTodas(suyo, valor);
        if (!motivo.isEmpty())
            SendMensajeError(FraseIlegible(escrito, suyo->GetNombre(), motivo));
        else
            decidido = !escrito.trimmed().isEmpty() ||
                       QMessageBox::question(padre, titulo,
                                             TextosListaComandos::tr("No ha escrito nada. ¿Borrar «%1» en %2 %3?")
                                                 .arg(suyo->GetNombre(), cuantas, tabla->GetNombre()),
                                             QMessageBox::Yes | QMessageBox::No, QMessageBox::No) == QMessageBox::Yes;
    }

    // Somebody else may change a record before it is locked.
    if (conCondicion)
        lista.AllFichasModificarCampoSi(condicion, campo, valor);
    else
        lista.AllFichasModificarCampo(campo, valor);
    return true;
}
