/*
 * Shows the records of a list as the entries of a combo box. Rows of the model are positions in
 * the list, so nothing has to be translated. A change of entry goes to Elegida in the base class,
 * and the base class sets the entry through MuestraActual. As a selector the view also tells when
 * a choice is final, which is when the open list closes or when Return is pressed.
 */
#include "clientgui/lists/ZCPVControlComboBox.h"

#include "basegui/models/ZCDragComboBox.h"
#include "clientgui/lists/ModeloDeFichas.h"
#include "clientgui/lists/PaletaDeTexto.h"
#include "clientgui/runner/Puerta.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/runner/script/ClasesVista.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/kinds/ComboBox.h"

#include <QKeyEvent>
#include <QListView>
#include <QTimer>

static const RegistraVista registraComboBox({moComboBox}, [](const ZCMapObjeto*, QWidget* padre) -> ZCPVControl* {
    return new ZCPVControlComboBox(padre);
});
static const RegistraClaseVista<ZCPVControlComboBox> claseComboBox("ZComboListDataView");

ZCPVControlComboBox::ZCPVControlComboBox(QWidget* padre)
    : ZCPVControlLista(DataViewComboView, padre), m_combo(new ZCDragComboBox(this)),
      m_modelo(new ModeloDeFichas(m_combo))
{
    SetMainWidget(m_combo);
    setSizePolicy(QSizePolicy::Expanding, QSizePolicy::Maximum);
}

bool ZCPVControlComboBox::CreaVista()
{
    const ZCMapObjeto* objeto = GetObjetoMain();
    // Long lists: neither the combo box nor its open list measures all entries.
    auto* entradas = new QListView(m_combo);
    entradas->setUniformItemSizes(true);
    m_combo->setView(entradas);
    m_combo->setSizeAdjustPolicy(QComboBox::AdjustToMinimumContentsLengthWithIcon);
    m_combo->setMinimumContentsLength(20);
    m_combo->setIconSize(GetQtSizeIconoComboBox(objeto));
    m_combo->setFont(GetFuenteComboBox(objeto).getFont());
    m_combo->setPalette(PaletaDeTexto(m_combo->palette(), GetColorTextComboBox(objeto)));
    m_modelo->Init(GetLista(), GetFormulaContenidoComboBox(objeto), GetCampoIconoComboBox(objeto),
                   GetMapDibujoIconoVacioComboBox(objeto), m_combo->iconSize());
    m_combo->setModel(m_modelo);
    // With setModel a QComboBox takes the first entry by itself. This undoes it, and as the
    // signals are connected further down, neither step reaches Elegida.
    m_combo->setCurrentIndex(-1);

    connect(m_combo, QOverload<int>::of(&QComboBox::currentIndexChanged), this, &ZCPVControlComboBox::Elegida);
    connect(m_combo, &ZCDragComboBox::iniciarDrag, this, &ZCPVControl::startDrag);
    connect(m_combo, QOverload<int>::of(&QComboBox::activated), this, [this] {
        if (EsSelector() && m_recienCerrada) // not by the arrow keys
            Activada({});
    });
    m_combo->installEventFilter(this);
    // After setView the entries live in the popup, so window() is that popup and its Hide event
    // means that the open list closes.
    entradas->window()->installEventFilter(this);
    return true;
}

bool ZCPVControlComboBox::eventFilter(QObject* objeto, QEvent* evento)
{
    if (objeto != m_combo && evento->type() == QEvent::Hide) {
        // The flag lasts until the event loop runs again. That is long enough for an activated
        // that follows the closing at once, and too short for a later one that comes from the
        // arrow keys.
        m_recienCerrada = true;
        QTimer::singleShot(0, this, [this] { m_recienCerrada = false; });
    } else if (objeto == m_combo && evento->type() == QEvent::KeyPress && EsSelector() && GetDirActual()) {
        // Return confirms the current record of a selector. It is taken from the combo box by
        // returning true; without a current record it goes the usual way.
        const int tecla = static_cast<QKeyEvent*>(evento)->key();
        if (tecla == Qt::Key_Return || tecla == Qt::Key_Enter) {
            Activada({});
            return true;
        }
    }
    return ZCPVControlLista::eventFilter(objeto, evento);
}

void ZCPVControlComboBox::ResetModel() { m_modelo->Recarga(); }
void ZCPVControlComboBox::MuestraActual(int posicion) { m_combo->setCurrentIndex(posicion); }
QModelIndex ZCPVControlComboBox::GetIndice(int posicion) const { return m_modelo->index(posicion); }
void ZCPVControlComboBox::showPopup() { m_combo->showPopup(); }
void ZCPVControlComboBox::hidePopup() { m_combo->hidePopup(); }

#include "moc_ZCPVControlComboBox.cpp"
