#include "clientgui/lists/ListaComandos.h"

#include "clientgui/lists/LeeEscrito.h"
#include "core/model/ZCFormula.h"
#include "core/model/ZCMapObjeto.h"
#include "core/process/ZCProcesadorLista.h"
#include "core/values/ZCGestorMensajes.h"
#include "devgui/formula/ZCEditorFormulasDlg.h"
#include "devgui/pickers/ZCDlgCamposTree.h"
#include "devgui/pickers/ZCDlgSubObjetos.h"
#include "devgui/pickers/ZCSubObjetosModel.h"

#include <QCoreApplication>
#include <QInputDialog>

/// Found by those who collect the texts to translate.
struct TextosListaComandos
{
    Q_DECLARE_TR_FUNCTIONS(ZCPVControlLista)
};

static bool PideCondicion(const ZCMapObjeto* tabla, QWidget* padre, ZCFormula& formula)
{
    ZCEditorFormulasDlg dialogo(padre);
    dialogo.SetOrigen(tabla, tabla);
    if (dialogo.exec() != QDialog::Accepted)
        return false;
    dialogo.GetFormula(formula);
    return true;
}

bool PideYFiltra(ZCProcesadorLista& lista, QWidget* padre)
{
    ZCFormula formula;
    return PideCondicion(lista.GetTabla(), padre, formula) && lista.Filtrar(formula, true, padre);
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

bool PideYModificaCampo(ZCProcesadorLista& lista, QWidget* padre, unsigned int transaccion, bool conCondicion)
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
    ZCFormula condicion;
    if (conCondicion && !PideCondicion(tabla, padre, condicion))
        return false;

    QString escrito;
    ZCDato valor;
    for (bool leido = false; !leido;) {
        bool sigue = false;
        escrito =
            QInputDialog::getText(padre, TextosListaComandos::tr("Modifica campo"),
                                  TextosListaComandos::tr("Nuevo contenido:"), QLineEdit::Normal, escrito, &sigue);
        if (!sigue)
            return false;
        leido = LeeEscrito(tabla->GetObjeto(moCampo, campo), escrito, valor);
        if (!leido)
            SendMensajeError(TextosListaComandos::tr("«%1» no es un valor para el campo «%2».")
                                 .arg(escrito, tabla->GetObjeto(moCampo, campo)->GetNombre()));
    }

    // The transaction is lent for this run alone.
    ZCProcesador* principal = lista.GetProcesadorPrincipal();
    const unsigned int antes = principal->m_nTransaccion;
    struct Devuelve
    {
        ZCProcesador* p;
        unsigned int trn;
        ~Devuelve() { p->m_nTransaccion = trn; }
    } const devuelve{principal, antes};
    if (transaccion)
        principal->m_nTransaccion = transaccion;
    if (conCondicion)
        lista.AllFichasModificarCampoSi(condicion, campo, valor);
    else
        lista.AllFichasModificarCampo(campo, valor);
    return true;
}
