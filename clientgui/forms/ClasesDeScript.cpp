/*
 * Makes the form and its widgets known to scripts. There are no functions to call: three static
 * objects do the work when they are constructed with the program's other statics, and nothing here
 * refers to them afterwards. The form is registered under a name given as an argument, the widgets
 * by their types alone, in two groups.
 */
#include "clientgui/forms/ZCPVControlFormulario.h"
#include "clientgui/forms/lookup/ZBoundFieldComboBox.h"
#include "clientgui/forms/lookup/ZBoundFieldEditBrowser.h"
#include "clientgui/forms/lookup/ZBoundFieldListBox.h"
#include "clientgui/forms/lookup/ZDataCatcherEditBrowser.h"
#include "clientgui/forms/widgets/ZCheckBox.h"
#include "clientgui/forms/widgets/ZComboBox.h"
#include "clientgui/forms/widgets/ZGroupBox.h"
#include "clientgui/forms/widgets/ZItemRegisterPattern.h"
#include "clientgui/forms/widgets/ZLabel.h"
#include "clientgui/forms/widgets/ZListBox.h"
#include "clientgui/forms/widgets/ZPushButton.h"
#include "clientgui/forms/widgets/ZRadioButton.h"
#include "clientgui/forms/widgets/ZSplitter.h"
#include "clientgui/forms/widgets/ZStackedWidget.h"
#include "clientgui/forms/widgets/ZSvgButton.h"
#include "clientgui/forms/widgets/ZSvgSlideSwitch.h"
#include "clientgui/forms/widgets/ZSvgToggleSwitch.h"
#include "clientgui/forms/widgets/ZSvgWidget.h"
#include "clientgui/forms/widgets/ZTabWidget.h"
#include "clientgui/forms/widgets/ZToolBox.h"
#include "clientgui/forms/widgets/ZTreeItem.h"
#include "clientgui/forms/widgets/ZTreeWidget.h"
#include "clientgui/runner/script/ClasesVista.h"

// What scripts know of the form and its widgets.

static const RegistraClaseVista<ZCPVControlFormulario> formulario("ZFormDataView");
// ZBoundFieldEdit, ZDataCatcherEdit and ZTreeItemRegister have no include of their own above and
// arrive through another header.
static const RegistraClasesVista<ZCheckBox, ZLabel, ZComboBox, ZListBox, ZGroupBox, ZBoundFieldEdit,
                                 ZBoundFieldComboBox, ZBoundFieldListBox, ZBoundFieldEditBrowser, ZDataCatcherEdit,
                                 ZDataCatcherEditBrowser, ZTreeWidget, ZTreeItem, ZTreeItemRegister,
                                 ZItemRegisterPattern>
    controlesConNombre;
// No widget is in both groups. The list of template arguments alone says which types are covered.
static const RegistraTiposVista<ZPushButton, ZRadioButton, ZTabWidget, ZStackedWidget, ZToolBox, ZSplitter, ZSvgWidget,
                                ZSvgButton, ZSvgSlideSwitch, ZSvgToggleSwitch>
    controlesSinNombre;
