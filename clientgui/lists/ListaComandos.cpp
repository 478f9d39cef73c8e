#include "clientgui/lists/ListaComandos.h"

#include "clientgui/session/records/ValorTecleado.h"
#include "core/formula/FormulaCompilada.h"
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

/// Found by those who collect the texts to translate.
struct TextosListaComandos
{
    Q_DECLARE_TR_FUNCTIONS(ZCPVControlLista)
};

/// Nothing written is no condition. The title says what it is for.
static bool PideCondicion(const ZCMapObjeto* tabla, const QString& titulo, QWidget* padre, ZCFormula& formula)
{
    ZCEditorFormulasDlg dialogo(padre);
    dialogo.SetOrigen(tabla, tabla);
    dialogo.setWindowTitle(titulo);
    if (dialogo.exec() != QDialog::Accepted)
        return false;
    dialogo.GetFormula(formula);
    return !formula.isEmpty();
}

bool PideYFiltra(ZCProcesadorLista& lista, QWidget* padre)
{
    ZCFormula formula;
    const QString titulo = TextosListaComandos::tr("Condición: qué %1 se ven").arg(lista.GetTabla()->GetNombre());
    return PideCondicion(lista.GetTabla(), titulo, padre, formula) &&
           FiltraOFalla(lista, formula, lista.GetTabla(), true, padre);
}

bool PideYOrdena(ZCProcesadorLista& lista, QWidget* padre)
{
    ZCDlgCamposTree dialogo(true, lista.GetTabla(), true, false, 0, FiltroObjetos::Dibujo, 0, 0, padre);
    dialogo.SetTitulo(TextosListaComandos::tr("Ordenar"), true);
    if (dialogo.exec() != QDialog::Accepted || dialogo.IdCampoSeleccionado.isEmpty() ||
        !lista.Ordenar(dialogo.IdCampoSeleccionado, true, padre))
        return false;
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
        if (!PideCondicion(tabla, titulo, padre, condicion))
            return false;
        const FormulaCompilada& f = condicion.GetCompilada();
        if (f.pasos.size() == 1 && f.pasos.first().codigo == FormulaCompilada::literal) {
            SendMensajeError(TextosListaComandos::tr("«%1» no es una condición: valdría para todas las fichas, o para "
                                                     "ninguna. El nuevo contenido se pide después.")
                                 .arg(condicion.GetTexto()));
            return false;
        }
    }

    const QString pregunta =
        (conCondicion ? TextosListaComandos::tr("Nuevo contenido de «%1» en hasta %2 %3:")
                      : TextosListaComandos::tr("Nuevo contenido de «%1» en %2 %3:"))
            .arg(suyo->GetNombre(), QLocale().toString(lista.GetTabladir().count()), tabla->GetNombre());
    QString escrito;
    ZCDato valor;
    for (bool leido = false; !leido;) {
        bool sigue = false;
        escrito = QInputDialog::getText(padre, TextosListaComandos::tr("Modifica campo"), pregunta, QLineEdit::Normal,
                                        escrito, &sigue);
        if (!sigue)
            return false;
        valor = escrito;
        const QString motivo = HazValorParaTodas(suyo, valor);
        leido = motivo.isEmpty();
        if (!leido)
            SendMensajeError(FraseIlegible(escrito, suyo->GetNombre(), motivo));
    }

    if (!conCondicion) {
        lista.AllFichasModificarCampo(campo, valor);
        return true;
    }
    // One that fails does so before anything has changed. Somebody else may change a record before it is locked.
    if (!FiltraOFalla(lista, condicion, tabla, true, padre))
        return false;
    lista.AllFichasModificarCampoSi(condicion, campo, valor);
    return true;
}
